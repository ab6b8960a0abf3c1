import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { Pressable } from './Pressable';

type Props = { label: string; labelID?: string; isCdm?: boolean; onPress: () => void };

/** The last row of a list, which adds to it. */
export function AddRow({ label, labelID, isCdm, onPress }: Props) {
  return (
    <Pressable
      isField
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <QVImage
        source={pregnancyValue('ic_add_more_preg', 'ic_add_more_circle')}
        tintColor={themeValue(isCdm ? '$blue6' : '$primaryColor')}
        style={styles.icon}
      />
      <Text testID={labelID} style={styles.label}>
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
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '$gray5',
    borderRadius: 12,
  },
  pressed: { backgroundColor: '$gray8' },
  icon: { width: 24, height: 24 },
  label: { flex: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
