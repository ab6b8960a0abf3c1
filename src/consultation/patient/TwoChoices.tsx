/*
 * Draws a question and its answers as a radio group of equal boxes. The component keeps no state:
 * a press only reports the value, and the mark moves when the parent passes it back as `chosen`.
 */
import { View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

type Props<Value> = {
  question: string;
  /**
   * Read-only, so constant lists fit as well. The values must differ, since each serves as the
   * React key and in the test id, such as `option_female`.
   */
  options: readonly { value: Value; label: string }[];
  /** Nothing before the first answer. */
  chosen: Value | undefined;
  /**
   * Also called when the chosen answer is pressed again, so it should bear repeats.
   */
  onChoose: (value: Value) => void;
};

/** A question with its answers side by side. */
export function TwoChoices<Value extends string>({ question, options, chosen, onChoose }: Props<Value>) {
  return (
    <View style={styles.block}>
      <Text style={styles.question}>{question}</Text>
      <View accessibilityRole="radiogroup" accessibilityLabel={question} style={styles.row}>
        {options.map(({ value, label }) => (
          <Pressable
            key={value}
            testID={`option_${value}`}
            accessibilityRole="radio"
            accessibilityLabel={label}
            aria-checked={value === chosen}
            onPress={() => onChoose(value)}
            style={({ pressed }) => [
              styles.box,
              value === chosen && styles.chosen,
              pressed && styles.pressed,
            ]}
          >
            <Text style={[styles.label, value === chosen && styles.chosenLabel]}>{label}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * `flex: 1` shares the row equally, however long the labels are. The chosen label has its own
 * colour because a React Native `Text` does not inherit one from the box around it.
 */
const styles = createStyles({
  block: { gap: 8, marginBottom: 20 },
  question: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  row: { flexDirection: 'row', gap: 12 },
  box: {
    flex: 1,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 8,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  chosen: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  pressed: { opacity: 0.7 },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  chosenLabel: { color: 'white' },
});
