/*
 * Draws the questions of a profile form: a date that is picked and can be cleared, and a choice
 * among a few answers. Both wrap their control in Question, which lays out the icon, the label,
 * the answer and an error. They hold no state: the value comes in by props and each change goes
 * out through a callback, so the parent decides whether a picked date is accepted.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { openFieldPicker } from '#/ui/fields/fieldPicker';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { AnnouncedText } from '#/ui/text/announcements';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';

type DateProps = {
  icon: IconName;
  label: string;
  /** What an empty row says. */
  hint: string;
  /** "2001-03-09", or nothing. */
  date: string;
  /**
   * Shown below the row and announced; an empty string shows nothing.
   */
  error: string;
  /**
   * Gets what was picked, which the parent may refuse. The row goes on showing the date prop until
   * that changes.
   */
  onPick: (date: string) => void;
  onClear: () => void;
};

/** A date that a new member is asked for, with the way to take it back. */
export function DateQuestion({ icon, label, hint, date, error, onPick, onClear }: DateProps) {
  // Today is the latest date on offer, worked out anew at each press, so a form left open past
  // midnight does not keep yesterday's limit. The date already chosen is passed along as the
  // picker's text.
  const pick = () =>
    openFieldPicker(
      { maxDate: new Date() },
      { mode: 'date', title: `${t('choose')} ${label}`, text: date, onText: onPick },
    );
  // The pressable reads out label and answer together, for example the label followed by the hint
  // while the date is empty. isInAnswer therefore keeps the visible label from being read a second
  // time. The clear button exists only while there is a date to take back, and its test id carries
  // the icon's name, which tells two date questions on one screen apart.
  return (
    <Question
      icon={icon}
      label={label}
      isInAnswer
      error={error}
      end={
        date !== '' && (
          <Pressable
            testID={`clear_${icon}`}
            accessibilityLabel={`${t('delete')}, ${label}`}
            onPress={onClear}
            style={({ pressed }) => [styles.clear, pressed && styles.pressed]}
          >
            <View style={styles.clearMark}>
              <QVImage source="ic_minus" tintColor={themeValue('$gray2')} style={styles.minus} />
            </View>
          </Pressable>
        )
      }
    >
      <Pressable
        testID={`date_${icon}`}
        accessibilityLabel={`${label}, ${dayText(date) || hint}`}
        onPress={pick}
        style={({ pressed }) => [styles.date, pressed && styles.pressed]}
      >
        <Text style={date ? styles.value : styles.hint}>{dayText(date) || hint}</Text>
      </Pressable>
    </Question>
  );
}

/**
 * A choice is its own text key: the same string is the value handed to onChoose, the key of its
 * translation, the React key and the test id. Choices must therefore be distinct within a
 * question.
 */
type ChoiceProps<Choice extends TextKey> = {
  icon: IconName;
  label: string;
  choices: readonly Choice[];
  /**
   * The empty string stands for no answer yet and matches no choice, so no button is marked.
   */
  chosen: Choice | '';
  onChoose: (choice: Choice) => void;
};

/** A question with a few short answers. */
export function ChoiceQuestion<Choice extends TextKey>(props: ChoiceProps<Choice>) {
  // The label stays readable by itself here, as the buttons announce only their own choice and not
  // the question. Pressing the chosen one again calls onChoose again, and nothing in here
  // unselects it.
  return (
    <Question icon={props.icon} label={props.label}>
      <View accessibilityRole="radiogroup" style={styles.choices}>
        {props.choices.map((choice) => (
          <Pressable
            key={choice}
            testID={choice}
            accessibilityRole="radio"
            accessibilityLabel={t<TextKey>(choice)}
            aria-checked={choice === props.chosen}
            onPress={() => props.onChoose(choice)}
            style={({ pressed }) => [
              styles.choice,
              choice === props.chosen && styles.chosen,
              pressed && styles.pressed,
            ]}
          >
            <Text
              testID={`${choice}_label`}
              style={[styles.choiceLabel, choice === props.chosen && styles.chosenLabel]}
            >
              {t<TextKey>(choice)}
            </Text>
          </Pressable>
        ))}
      </View>
    </Question>
  );
}

type QuestionProps = {
  icon: IconName;
  label: string;
  /** Whether the control below says it, too. */
  isInAnswer?: boolean;
  error?: string;
  /**
   * Sits beside the answer, outside its pressable, so that pressing it does not also press the
   * answer.
   */
  end?: ReactNode;
  children: ReactNode;
};

/**
 * Passing undefined for accessible leaves the label's default behaviour alone; only false takes it
 * out of what a screen reader visits. The answer takes the width that the end control leaves over.
 */
function Question({ icon, label, isInAnswer, error, end, children }: QuestionProps) {
  return (
    <View style={styles.question}>
      <View style={styles.tile}>
        <QVImage source={icon} tintColor={themeValue('$iconColor')} style={styles.icon} />
      </View>
      <View style={styles.content}>
        <Text accessible={isInAnswer ? false : undefined} style={styles.label}>
          {label}
        </Text>
        <View style={styles.row}>
          <View style={styles.answer}>{children}</View>
          {end}
        </View>
        {error ? (
          <AnnouncedText accessibilityRole="alert" style={styles.error}>
            {error}
          </AnnouncedText>
        ) : null}
      </View>
    </View>
  );
}

/**
 * The clear button is 44 wide for the finger but shows a mark of 24, which leaves (44 - 24) / 2 =
 * 10 on either side. Its end margin of -10 makes up for that, so the mark and not the empty area
 * lines up with the row's end. In the style lists the chosen and pressed styles come last, because
 * later entries override earlier ones.
 */
const styles = createStyles({
  question: { flexDirection: 'row', gap: 16, marginBottom: 24 },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$backGroundIconColor',
  },
  icon: { width: 24, height: 24 },
  content: { flex: 1 },
  label: { marginBottom: 8, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  row: { flexDirection: 'row', alignItems: 'center' },
  answer: { flex: 1 },
  date: {
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  pressed: { opacity: 0.6 },
  value: { fontSize: '$14n' },
  hint: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
  clear: { width: 44, height: 44, marginEnd: -10, alignItems: 'center', justifyContent: 'center' },
  clearMark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$gray6',
  },
  minus: { width: 14, height: 14 },
  choices: { flexDirection: 'row', gap: 12 },
  choice: {
    flex: 1,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  chosen: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  choiceLabel: { color: '$gray2', fontSize: '$14n', textAlign: 'center' },
  chosenLabel: { color: 'white', fontFamily: '$fontBoldNew' },
  error: { marginTop: 6, color: '$red4', fontSize: '$12n', lineHeight: 22 },
});
