/*
 * A pressable row with an icon, a label and an arrow, in one of two looks, which the caller
 * selects with a flag; it holds no state.
 */
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/**
 * testID belongs to the row and labelTestID to its text, so a test can press one and read the
 * other.
 */
type Props = {
  icon: IconName;
  label: string;
  onPress: () => void;
  isFramed?: boolean;
  testID?: string;
  labelTestID?: string;
};

/** A specialty or a city: one of a list, or, framed, the one that is chosen. */
export function ChoiceRow({ icon, label, onPress, isFramed, testID, labelTestID }: Props) {
  // The style is a function because the press state is known only to Pressable; the fading comes
  // last in the array to win over the look.
  return (
    <Pressable
      testID={testID}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        isFramed ? styles.framed : styles.listed,
        pressed && styles.pressed,
      ]}
    >
      <QVImage source={icon} tintColor={themeValue('$primaryColor2')} style={styles.icon} />
      <Text testID={labelTestID} style={styles.label}>
        {label}
      </Text>
      <RowArrow />
    </Pressable>
  );
}

/**
 * The shared row sets only the border's colour. Its width comes from listed, a line below, or
 * framed, a line all round.
 */
const styles = createStyles({
  row: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 12, borderColor: '$gray6' },
  listed: { borderBottomWidth: 1 },
  framed: { marginBottom: 10, paddingHorizontal: 14, borderWidth: 1, borderRadius: 12 },
  pressed: { opacity: 0.7 },
  icon: { width: 24, height: 24 },
  label: { flex: 1, fontSize: '$14n', lineHeight: 26 },
});
