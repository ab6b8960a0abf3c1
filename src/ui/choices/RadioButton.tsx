import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { RoundMark } from './RoundMark';
import type { RadioEntry } from './radioEntries';

type Props = { data: RadioEntry; onPress: (label: string) => void };

/** One entry of a `QVRadioCheck`. */
export function RadioButton({ data, onPress }: Props) {
  const { label = '', selected = false, disabled = false, layout } = data;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      aria-checked={selected}
      disabled={disabled}
      onPress={() => onPress(label)}
      style={({ pressed }) => [
        styles.row,
        layout === 'column' && styles.centered,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      <RoundMark selected={selected} icon="check" size={24} color={themeValue('$gray2')} />
      <Text style={[styles.label, selected && styles.labelOn]}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 15,
    paddingVertical: 9,
  },
  centered: { justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.2 },
  label: { flexShrink: 1, color: '$gray2', fontSize: '$14n' },
  labelOn: { color: '$gray1' },
});
