/*
 * Draws one choice with a round mark and its label, and reports a press by handing back the label.
 * It keeps no state: the mark changes only when the parent passes new data with another
 * `selected`.
 */
import { Pressable, View } from 'react-native';

import { createStyles } from '#/core/styles';
import { QVImage } from './QVImage';
import type { RadioEntry } from './radioEntries';
import { Text } from './Text';

/**
 * The label is all that `onPress` receives, so entries that share a label cannot be told apart by
 * the handler.
 */
type Props = { data: RadioEntry; onPress: (label: string) => void };

/** One entry of a `QVRadioCheck`. */
export function RadioButton({ data, onPress }: Props) {
  // The defaults stand in for undefined only. An entry without a label still draws its mark and
  // reports an empty text.
  const { label = '', selected = false, disabled = false, layout } = data;
  // The row carries the label and the checked state for screen readers, which is why the text
  // inside is not accessible by itself.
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
      <View style={[styles.mark, selected && styles.markOn]}>
        {selected && <QVImage source="check" tintColor="white" style={styles.check} />}
      </View>
      <Text accessible={false} style={[styles.label, selected && styles.labelOn]}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * A radius of 12 makes a circle of the 24-point mark. In the row's style list `disabled` comes
 * after `pressed`, so its opacity wins.
 */
const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 15,
    paddingVertical: 9,
  },
  centered: { justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.2 },
  mark: {
    width: 24,
    height: 24,
    marginEnd: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray2',
    backgroundColor: 'white',
  },
  markOn: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  // The tick fills two thirds of its picture.
  check: { width: 18, height: 18 },
  label: { flexShrink: 1, color: '$gray2', fontSize: '$14n' },
  labelOn: { color: '$gray1' },
});
