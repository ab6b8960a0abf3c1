import { Pressable, View } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

type Props = { label: string; isTicked: boolean; onPress: () => void; testID?: string };

/** Something that may apply to the patient. */
export function TickRow({ label, isTicked, onPress, testID }: Props) {
  return (
    <Pressable
      testID={testID}
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={isTicked}
      onPress={onPress}
      style={({ pressed }) => [styles.row, isTicked && styles.ticked, pressed && styles.pressed]}
    >
      {isTicked ? (
        <QVImage
          source={pregnancyValue('ic_checkbox_selected_preg', 'ic_checkbox_selected')}
          tintColor={themeValue('$primaryColor')}
          style={styles.tick}
        />
      ) : (
        <View style={styles.emptyBox} />
      )}
      <Text accessible={false} style={[styles.label, isTicked && styles.tickedLabel]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 10,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  ticked: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  pressed: { opacity: 0.7 },
  tick: { width: 24, height: 24 },
  emptyBox: { width: 20, height: 20, margin: 2, borderWidth: 1.5, borderColor: '$gray5', borderRadius: 5 },
  label: { flex: 1, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  tickedLabel: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
});
