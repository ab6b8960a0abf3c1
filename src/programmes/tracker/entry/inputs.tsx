import type { ReactNode } from 'react';
import { Keyboard, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ProgrammeButton } from '#/programmes/parts/ProgrammeButton';
import { sugarUnit } from '#/programmes/shared/readingAdvice';
import { METER_WORDS, readTyped } from '#/programmes/shared/typedReading';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVTextField } from '#/ui/fields/QVTextField';
import { RowFromLeft } from '#/ui/frame/RowFromLeft';
import { StepFrame } from '#/ui/frame/StepFrame';
import { Text } from '#/ui/text/Text';
import { look } from '../look';
import type { EntryParams, TypedEntry } from './entryParams';
import { Problem, ValueField } from './ValueField';

type Props = {
  item: Pick<EntryParams, 'question' | 'unit' | 'labToShow' | 'qvo_lab_id'>;
  entry: TypedEntry;
  onChange: (entry: Partial<TypedEntry>) => void;
  isSaving: boolean;
  onSave: () => void;
};

/**
 * One number, and the condition under which it was taken where the tracker knows any. That one is asked for once the number
 * has been judged: whoever shakes with a low sugar looks for no further question.
 */
export function QVNumericTrackWithStatus(props: Props) {
  const { item, entry, onChange } = props;
  const { question, unit, labToShow } = item;
  const { value, tag_id } = entry;
  const tags = labToShow.conditionTags ?? [];
  const { meanings, problem } = readTyped(value, { ...labToShow, unit });
  const [only, other] = meanings;
  const isConverted = only && !other && only.result !== value;

  return (
    <Form {...props} isComplete={Boolean(only)}>
      <Text accessibilityRole="header" style={[styles.question, look.centred]}>
        {t(question)}
      </Text>
      <View style={styles.single}>
        <ValueField
          testID="reading_value"
          label={t(question)}
          unit={isConverted ? only.said : unit}
          problem={value ? problem : undefined}
          text={value}
          onChange={(text) => onChange({ value: text })}
        />
      </View>
      {sugarUnit(unit) && (
        <Choice
          title={t('meterShowsWord')}
          options={METER_WORDS.map((word) => ({ id: word, name: word }))}
          chosen={value}
          onChoose={(word) => onChange({ value: word })}
        />
      )}
      {tags.length > 0 && (
        <Choice
          title={t('chooseStatusCdm')}
          options={tags.map(({ tag_id: id, tag_name }) => ({ id, name: t(tag_name) }))}
          chosen={tag_id}
          onChoose={(id) => onChange({ tag_id: id })}
        />
      )}
    </Form>
  );
}

export function QVHypertensionNumeric(props: Props) {
  const { item, entry, onChange } = props;
  const { question, unit, qvo_lab_id } = item;
  const { value: systolic, diastolic } = entry;
  const { problem } = readTyped(`${systolic}/${diastolic}`, { qvo_lab_id });

  return (
    <Form {...props} isComplete={!problem}>
      <Text accessibilityRole="header" style={styles.question}>
        {t(question)}
      </Text>
      <RowFromLeft style={styles.pair}>
        <ValueField
          testID="reading_systolic"
          label={t('systolicPressure')}
          hasCaption
          unit={unit}
          text={systolic}
          onChange={(text) => onChange({ value: text })}
        />
        <Text aria-hidden style={styles.slash}>
          /
        </Text>
        <ValueField
          testID="reading_diastolic"
          label={t('diastolicPressure')}
          hasCaption
          unit={unit}
          text={diastolic}
          onChange={(text) => onChange({ diastolic: text })}
        />
      </RowFromLeft>
      {systolic && diastolic && <Problem text={problem} />}
    </Form>
  );
}

type FormProps = Props & { isComplete: boolean; children: ReactNode };

/** Its button waits for a complete answer. */
function Form({ entry, onChange, isComplete, isSaving, onSave, children }: FormProps) {
  const send = () => {
    Keyboard.dismiss();
    onSave();
  };
  const button = (
    <ProgrammeButton
      label={t('continue')}
      disabled={!isComplete}
      loading={isSaving}
      onPress={send}
      containerStyle={!isComplete && styles.waiting}
    />
  );
  return (
    <StepFrame actions={button}>
      {children}
      <QVTextField
        isCdm
        type="date"
        testID="reading_day"
        placeholder={t('measuredOn')}
        value={entry.day}
        // The field also tells of the day that came by itself at midnight, which nobody has chosen.
        onChangeText={(day) => day !== entry.day && onChange({ day })}
        style={styles.day}
      />
    </StepFrame>
  );
}

type ChoiceProps<Id> = {
  title: string;
  options: { id: Id; name: string }[];
  chosen: Id | '';
  onChoose: (id: Id) => void;
};

function Choice<Id extends string | number>({ title, options, chosen, onChoose }: ChoiceProps<Id>) {
  return (
    <>
      <Text accessibilityRole="header" style={[look.title, look.centred, styles.heading]}>
        {title}
      </Text>
      <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.tags}>
        {options.map(({ id, name }) => (
          <Pressable
            key={id}
            accessibilityRole="radio"
            accessibilityLabel={name}
            aria-checked={id === chosen}
            onPress={() => onChoose(id)}
            style={[styles.tag, id === chosen && styles.chosenTag]}
          >
            <Text style={[styles.tagName, id === chosen && styles.chosenName]}>{name}</Text>
          </Pressable>
        ))}
      </View>
    </>
  );
}

const styles = createStyles({
  question: { marginVertical: 24, fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  waiting: { backgroundColor: '$blueDisable' },
  single: { width: 220, flexDirection: 'row', alignSelf: 'center' },
  pair: { gap: 8 },
  slash: { marginTop: 28, color: '$gray3', fontSize: 40, lineHeight: 72 },
  day: { marginTop: 28 },
  heading: { marginTop: 28, marginBottom: 12 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  tag: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderWidth: 1,
    borderColor: '$blue6',
    borderRadius: 22,
    backgroundColor: 'white',
  },
  chosenTag: { backgroundColor: '$blue6' },
  tagName: { color: '$blue6', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  chosenName: { color: 'white' },
});
