/*
 * Collects height, weight and, where it applies, smoking, either as a full step or as the body of
 * a sheet. The values live as text in one set of fields, since a half-typed figure has to be
 * representable; typing and sliding both write to that text, and the slider is then moved to match
 * it. The same range check decides whether a recorded value is shown at first and whether the
 * button works. On submit the text is turned into figures and handed to `submitData`, which
 * `editVitals` wraps to close the sheet and pass on only the changes.
 */
import { useEffect, useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { TwoChoices } from '#/consultation/patient/TwoChoices';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertToEnglishNum, typedNumber } from '#/core/utils/numbers';
import { changedFields } from '#/phr/shared/changedFields';
import { isWithin, measureRange, measureText } from '#/phr/shared/measures';
import { QVMeasureField } from '#/phr/shared/views/QVMeasureField';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useFields } from '#/ui/hooks/useFields';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { maySmoke } from './missingAnswers';
import type { SubmitData } from './stepContract';

/** What the sliders span. Whoever is beyond it types the figure. */
const HEIGHT = { name: 'height', label: 'preQsHeight', unit: 'unit_cm', least: 45, most: 220 } as const;
const WEIGHT = { name: 'weight', label: 'preQsWeight', unit: 'unit_kg', least: 2, most: 200 } as const;

type Measure = typeof HEIGHT | typeof WEIGHT;
export type Vitals = Pick<PhrPerson, 'height' | 'weight' | 'smoker'>;

type Person = Vitals & Pick<PhrPerson, 'age'>;

type Props = {
  userData: Person;
  submitData: SubmitData<Vitals>;
  /** As the body of a sheet, to correct the values. */
  previewMode?: boolean;
};

/** Asks for the patient's height and weight, and whether an adult smokes. */
export function QVConsultationGenericInfo({ userData, submitData, previewMode }: Props) {
  // An unrecorded smoker starts as "no", so an adult who only fills in the measures submits "no"
  // as well.
  const [{ height, weight, smoker }, change] = useFields({
    height: firstText(userData, HEIGHT),
    weight: firstText(userData, WEIGHT),
    smoker: userData.smoker || 'no',
  });
  // Decides both whether the question is drawn and whether its answer is sent; the two must agree,
  // or a preset "no" would be saved for somebody who was never asked.
  const asksSmoking = maySmoke(userData);

  const [submit, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    const measured = { height: typedNumber(height), weight: typedNumber(weight) };
    // When smoking is not asked, the spread of `false` adds no key at all, so `smoker` stays out
    // of the submitted values.
    await submitData({ ...measured, ...(asksSmoking && { smoker }) });
  });

  // Shared by both layouts, so the sheet and the step cannot differ in what they ask.
  const questions = (
    <>
      <SlidingMeasure measure={HEIGHT} text={height} onChange={(text) => change({ height: text })} />
      <SlidingMeasure measure={WEIGHT} text={weight} onChange={(text) => change({ weight: text })} />
      {asksSmoking && (
        <TwoChoices
          question={t('pre_question_smoking_question')}
          options={[
            { value: 'yes', label: t('isSmoker') },
            { value: 'no', label: t('nonSmoker') },
          ]}
          chosen={smoker}
          onChoose={(answer) => change({ smoker: answer })}
        />
      )}
    </>
  );
  const button = (
    <QVButton
      label={t(previewMode ? 'completeProfileBtn' : 'continue')}
      disabled={!isSound(height, HEIGHT) || !isSound(weight, WEIGHT)}
      loading={isSaving}
      onPress={submit}
    />
  );

  return previewMode ? (
    <View style={styles.sheet}>
      {questions}
      {button}
    </View>
  ) : (
    <StepFrame title={t('preQsGenericTitle')} actions={button}>
      {questions}
    </StepFrame>
  );
}

/** Has them corrected in a sheet. `save` gets what was changed. */
export function editVitals(userData: Person, save: (vitals: Vitals) => unknown): void {
  // The sheet is hidden before saving starts. The result of `save` is returned so that the form's
  // `await submitData` waits for it.
  const submit: SubmitData<Vitals> = (vitals) => {
    QVActionSheet.hide();
    return save(changedFields(userData, vitals));
  };
  QVActionSheet.show({
    customView: <QVConsultationGenericInfo previewMode userData={userData} submitData={submit} />,
  });
}

/** A recorded value. One that nobody has is asked for again. */
function firstText(person: Person, measure: Measure): string {
  // The check uses the record's range, not the slider's. A recorded height of 250 is kept although
  // the slider ends at 220, while a weight of 1 comes back as an empty field.
  const text = measureText(person[measure.name]);
  return isSound(text, measure) ? text : '';
}

/**
 * Works on text: an empty field counts as 0 and unreadable text as NaN, and neither may enable the
 * button.
 */
const isSound = (text: string, { name }: Measure): boolean => isWithin(Number(text), measureRange(name));

type FieldProps = { measure: Measure; text: string; onChange: (text: string) => void };

/** One value, to type or to slide to. */
function SlidingMeasure({ measure, text, onChange }: FieldProps) {
  // `least` and `most` bound only the slider; the field accepts figures beyond them. Typed digits
  // are converted before they are stored, because Number() cannot read Arabic ones: "٤٥" is kept
  // as "45". A slider position is cut to a whole number, so 64.7 becomes "64".
  const { name, label, unit, least, most } = measure;
  const slider = useRef<QVSliderHandle>(null);
  // The slider is moved through its handle, not by a prop, so each change of the text has to be
  // passed on here, the first one included.
  useEffect(() => slider.current?.updateValue(text), [text]);

  return (
    <View style={styles.measure}>
      <View style={styles.row}>
        <Text style={styles.label}>
          {t(label)} <Text style={styles.unit}>{t(unit)}</Text>
        </Text>
        <QVMeasureField
          testID={name}
          name={name}
          mandatory
          onBlurValidate
          removePlaceHolder
          upperPlaceHolder={t(label)}
          value={text}
          onChangeText={(typed) => onChange(convertToEnglishNum(typed))}
          errorStyle={styles.hidden}
          textStyle={styles.number}
          style={styles.field}
        />
      </View>
      <QVSlider
        ref={slider}
        testID={`${name}_slider`}
        label={t(label)}
        minimumValue={least}
        maximumValue={most}
        onValueChange={(value) => onChange(String(Math.trunc(value)))}
        containerStyle={styles.slider}
      />
      <View aria-hidden style={styles.row}>
        <Text style={styles.bound}>{least}</Text>
        <Text style={styles.bound}>{most}</Text>
      </View>
    </View>
  );
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 16 },
  measure: { marginBottom: 12 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { flex: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  unit: { color: '$gray3', fontFamily: '$fontRegularNew' },
  field: { width: 84, marginBottom: -8 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  hidden: { display: 'none' },
  slider: { margin: 0 },
  bound: { minWidth: 30, color: '$gray3', fontSize: '$10n', textAlign: 'center' },
});
