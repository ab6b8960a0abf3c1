import { type ReactNode, useState } from 'react';
import { Keyboard, View } from 'react-native';
import type { ConditionTag } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ProgrammeButton } from '#/programmes/parts/ProgrammeButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVTextField } from '#/ui/fields/QVTextField';
import { RowFromLeft } from '#/ui/frame/RowFromLeft';
import { StepFrame } from '#/ui/frame/StepFrame';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { look } from '../look';
import type { EntryParams, ReadingAnswer } from './entryParams';
import { DIASTOLIC, MOST_DIGITS, readNumber, readPressure, SYSTOLIC } from './readingRules';

type Props = {
  item: Pick<EntryParams, 'question' | 'unit' | 'labToShow'>;
  isSaving: boolean;
  onAddAnswer: (answer: ReadingAnswer) => void;
};

/** One number, and the condition under which it was taken where the tracker knows any. */
export function QVNumericTrackWithStatus(props: Props) {
  const { question, unit, labToShow } = props.item;
  const tags = labToShow.conditionTags ?? [];
  const [typed, setTyped] = useState('');
  const [tag_id, setTagId] = useState<number | ''>('');
  const value = readNumber(typed, labToShow);
  const isComplete = value !== undefined && (tags.length === 0 || tag_id !== '');

  return (
    <Form {...props} answer={isComplete ? { value, tag_id } : undefined}>
      <Text accessibilityRole="header" style={[styles.question, look.centred]}>
        {t(question)}
      </Text>
      <View style={styles.single}>
        <ValueField
          testID="reading_value"
          label={t(question)}
          unit={unit}
          // The decimal mark takes no digit's place, or 102.5 kg would have to be rounded.
          maxLength={MOST_DIGITS + 1}
          isWrong={typed !== '' && value === undefined}
          onChange={setTyped}
        />
      </View>
      {tags.length > 0 && <Conditions tags={tags} chosen={tag_id} onChoose={setTagId} />}
    </Form>
  );
}

export function QVHypertensionNumeric(props: Props) {
  const { question, unit } = props.item;
  const [typedSystolic, setTypedSystolic] = useState('');
  const [typedDiastolic, setTypedDiastolic] = useState('');
  const systolic = readPressure(typedSystolic, SYSTOLIC);
  const diastolic = readPressure(typedDiastolic, DIASTOLIC);
  // The systolic one is always the higher, in whichever field it was typed.
  const isMixedUp = Number(systolic) < Number(diastolic);
  const [higher, lower] = isMixedUp ? [diastolic, systolic] : [systolic, diastolic];

  return (
    <Form {...props} answer={higher && lower ? [higher, lower] : undefined}>
      <Text accessibilityRole="header" style={styles.question}>
        {t(question)}
      </Text>
      <RowFromLeft style={styles.pair}>
        <ValueField
          testID="reading_systolic"
          label={t('systolicPressure')}
          hasCaption
          unit={unit}
          isWrong={typedSystolic !== '' && !systolic}
          onChange={setTypedSystolic}
        />
        <Text aria-hidden style={styles.slash}>
          /
        </Text>
        <ValueField
          testID="reading_diastolic"
          label={t('diastolicPressure')}
          hasCaption
          unit={unit}
          isWrong={typedDiastolic !== '' && !diastolic}
          onChange={setTypedDiastolic}
        />
      </RowFromLeft>
    </Form>
  );
}

/** Its button waits for a complete answer. */
function Form({
  answer,
  isSaving,
  onAddAnswer,
  children,
}: Props & { answer?: ReadingAnswer; children: ReactNode }) {
  const send = () => {
    Keyboard.dismiss();
    if (answer) onAddAnswer(answer);
  };
  const button = (
    <ProgrammeButton
      label={t('continue')}
      disabled={!answer}
      loading={isSaving}
      onPress={send}
      containerStyle={!answer && styles.waiting}
    />
  );
  return <StepFrame actions={button}>{children}</StepFrame>;
}

type FieldProps = {
  testID: string;
  label: string;
  hasCaption?: boolean;
  unit?: string | null;
  maxLength?: number;
  isWrong: boolean;
  onChange: (text: string) => void;
};

function ValueField(props: FieldProps) {
  const { testID, label, hasCaption, unit, maxLength = MOST_DIGITS + 2, isWrong, onChange } = props;
  return (
    <View style={look.grow}>
      <QVTextField
        isCdm
        testID={testID}
        upperPlaceHolder={label}
        upperPlaceHolderStyle={styles.caption}
        removePlaceHolder={!hasCaption}
        keyboardType="numeric"
        maxLength={maxLength}
        textStyle={styles.digits}
        onChangeText={onChange}
        style={styles.field}
      />
      {unit ? <Text style={[look.note, look.centred]}>{t(unit)}</Text> : null}
      {isWrong && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {t('inputValidationError')}
        </AnnouncedText>
      )}
    </View>
  );
}

type ConditionsProps = { tags: ConditionTag[]; chosen: number | ''; onChoose: (tagId: number) => void };

function Conditions({ tags, chosen, onChoose }: ConditionsProps) {
  return (
    <>
      <Text accessibilityRole="header" style={[look.title, look.centred, styles.heading]}>
        {t('chooseStatusCdm')}
      </Text>
      <View accessibilityRole="radiogroup" accessibilityLabel={t('chooseStatusCdm')} style={styles.tags}>
        {tags.map(({ tag_id, tag_name }) => (
          <Pressable
            key={tag_id}
            accessibilityRole="radio"
            accessibilityLabel={t(tag_name)}
            aria-checked={tag_id === chosen}
            onPress={() => onChoose(tag_id)}
            style={[styles.tag, tag_id === chosen && styles.chosenTag]}
          >
            <Text style={[styles.tagName, tag_id === chosen && styles.chosenName]}>{t(tag_name)}</Text>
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
  field: { marginBottom: 0 },
  caption: { fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  digits: { minHeight: 72, color: '$gray1', fontFamily: '$fontBoldNew', fontSize: 36, textAlign: 'center' },
  error: { color: '$red4', fontSize: '$11n', lineHeight: 22, textAlign: 'center' },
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
