import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { AnswerTiles } from '#/consultation/patient/AnswerTiles';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertToEnglishNum, typedNumber } from '#/core/utils/numbers';
import { isGrowing } from '#/phr/shared/age';
import { areMeasuresMeant, recordedWeight } from '#/phr/shared/areMeasuresMeant';
import { changedFields } from '#/phr/shared/changedFields';
import {
  isWeightOld,
  isWithin,
  measureRange,
  measureText,
  possibleMeasure,
  sayRange,
  withholdWeight,
} from '#/phr/shared/measures';
import { QVMeasureField, type QVMeasureFieldHandle } from '#/phr/shared/QVMeasureField';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { QVTextField } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useDraft } from '#/ui/hooks/useDraft';
import { lastOpenedNow, useIsAside } from '#/ui/overlays/asides';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { maySmoke, needsHeight } from './missingAnswers';
import type { SubmitData } from './stepContract';

/** What the sliders span. Whoever is beyond it types the figure. */
const HEIGHT = { name: 'height', label: 'preQsHeight', unit: 'unit_cm', least: 45, most: 220 } as const;
const WEIGHT = { name: 'weight', label: 'preQsWeight', unit: 'unit_kg', least: 2, most: 200 } as const;

type Measure = typeof HEIGHT | typeof WEIGHT;
export type Vitals = Pick<PhrPerson, 'height' | 'weight' | 'smoker'>;

type Person = Vitals &
  Pick<PhrPerson, 'phr_id' | 'phr_relation_type_id' | 'age' | 'date_of_birth' | 'gender'>;

type Props = {
  userData: Person;
  submitData: SubmitData<Vitals>;
  /** As the body of a sheet, to correct the values. */
  previewMode?: boolean;
  /** Gets what was typed and not saved when the sheet closes. It doesn't wait for the end of what comes over it. */
  onClose?: (measured: Vitals) => void;
};

/** Asks for the patient's height and weight, and whether an adult smokes. */
export function QVConsultationGenericInfo({ userData, submitData, previewMode, onClose }: Props) {
  // What was typed for one consultation and not sent is no answer in the next.
  const consultationId = useAppSelector((state) => state.consultation?.id);
  // A correction starts from the figure that it corrects.
  const isOld = !previewMode && isWeightOld(userData);
  const mayBeUnknown = !previewMode && (isOld || !Number(userData.weight));
  const { draft, change, drop, isBegun } = useDraft('vitals', `asked/${consultationId}/${userData.phr_id}`, {
    height: firstText(userData, HEIGHT),
    weight: isOld ? '' : firstText(userData, WEIGHT),
    smoker: userData.smoker ?? '',
    isUnweighed: false,
  });
  const { height, weight, smoker } = draft;
  const asksSmoking = maySmoke(userData);
  const isHeightOptional = !needsHeight(userData);
  const isHeightAnswered = isSound(height, userData, HEIGHT) || (isHeightOptional && height === '');
  // Whoever only corrects the height knows the weight no better than before.
  const isUnweighed = previewMode ? weight === '' && !userData.weight : draft.isUnweighed;
  const isWeightAnswered = isUnweighed || isSound(weight, userData, WEIGHT);
  const isAnswered = isHeightAnswered && isWeightAnswered && (!asksSmoking || smoker !== '');

  const close = useEffectEvent(() => {
    const measured = { ...(height && { height: typedNumber(height) }), weight: typedNumber(weight) };
    if (isBegun() && isAnswered) onClose?.(measured);
  });
  useEffect(() => () => close(), []);
  const [opened] = useState(lastOpenedNow);
  const isCut = useIsAside(opened) && onClose !== undefined;
  useEffect(() => {
    if (isCut) QVActionSheet.discard(opened);
  }, [isCut, opened]);

  const [submit, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    if (isUnweighed) withholdWeight(userData);
    // What the record lacks and nobody has given is no change, and a server may refuse an empty one.
    const measured = {
      ...((height || userData.height) && { height: typedNumber(height) }),
      ...((weight || userData.weight) && { weight: typedNumber(weight) }),
    };
    if (!(await areMeasuresMeant(userData, measured))) return;
    await submitData({ ...measured, ...(asksSmoking && { smoker }) }, async () => drop());
  });

  const questions = (
    <>
      <SlidingMeasure
        person={userData}
        measure={HEIGHT}
        isOptional={isHeightOptional}
        text={height}
        onChange={(text) => change({ height: text })}
      />
      <SlidingMeasure
        person={userData}
        measure={WEIGHT}
        note={isOld ? recordedWeight(userData) : undefined}
        text={weight}
        onChange={(text) => change({ weight: text, isUnweighed: false })}
      />
      {/* Without scales they would invent one, which stays in the record, and doses go by it. */}
      {mayBeUnknown && (
        <QVCheckBox
          label={t('weightNotKnown')}
          checked={isUnweighed}
          valueChanged={(isTicked) => change({ isUnweighed: isTicked, ...(isTicked && { weight: '' }) })}
          style={styles.unknown}
        />
      )}
      {asksSmoking && (
        <AnswerTiles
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
      disabled={!isAnswered}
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

/**
 * Has them corrected in a sheet. `save` gets what was changed, and answers whether it has taken that. `onCut` gets it when
 * something else has closed the sheet, such as a doctor who comes.
 */
export function editVitals(
  userData: Person,
  save: (vitals: Vitals) => boolean | Promise<boolean>,
  onCut?: (measured: Vitals) => void,
): void {
  let isClosed = false;
  const submit: SubmitData<Vitals> = async (vitals, done) => {
    QVActionSheet.hide();
    if (await save(changedFields(userData, vitals))) await done?.();
  };
  QVActionSheet.show({
    callBackAction() {
      isClosed = true;
    },
    customView: (
      <QVConsultationGenericInfo
        previewMode
        userData={userData}
        submitData={submit}
        onClose={onCut && ((measured) => isClosed || onCut(changedFields(userData, measured)))}
      />
    ),
  });
}

/** A recorded value. One that nobody of the age has is asked for again. */
const firstText = (person: Person, { name }: Measure): string => measureText(possibleMeasure(name, person));

const isSound = (text: string, person: Person, measure: Measure): boolean =>
  isWithin(Number(typedNumber(text)), measureRange(measure.name, person));

type FieldProps = {
  person: Person;
  measure: Measure;
  isOptional?: boolean;
  note?: string;
  text: string;
  onChange: (text: string) => void;
};

/**
 * One value, to type, and for an adult to slide to. A child's dose goes by some hundred grams, which no finger finds on a
 * ruler.
 */
function SlidingMeasure({ person, measure, isOptional = false, note, text, onChange }: FieldProps) {
  const { name, label, unit, most } = measure;
  const range = measureRange(name, person);
  // Where the ruler begins, "Continue" is open.
  const least = Math.max(measure.least, range.least);
  const field = useRef<QVMeasureFieldHandle>(null);
  const slider = useRef<QVSliderHandle>(null);
  // A number passes through values that are too small while it is typed. Grams are too many at once.
  const [hasLeft, setHasLeft] = useState(false);
  // Below a typed number lies the ruler, where a finger on its way to "Continue" would set another.
  const [isTyped, setIsTyped] = useState(false);
  const isToBeSaid = hasLeft || Number(text) > range.most;
  useEffect(() => {
    // The field takes over any text but none.
    if (!text) field.current?.clear();
    // Before there is a number, a screen reader would hear the least one as an answer.
    if (text || slider.current?.get()) slider.current?.updateValue(text);
  }, [text]);

  return (
    <View style={styles.measure}>
      <View style={styles.row}>
        <View style={styles.caption}>
          <Text style={styles.label}>
            {t(label)} <Text style={styles.unit}>{isOptional ? `${t(unit)} ${t('optional')}` : t(unit)}</Text>
          </Text>
          {note ? <Text style={styles.note}>{note}</Text> : null}
        </View>
        <QVMeasureField
          ref={field}
          testID={name}
          name={name}
          person={person}
          mandatory={!isOptional}
          onBlurValidate
          removePlaceHolder
          upperPlaceHolder={t(label)}
          value={text}
          onChangeText={(typed) => {
            // It tells what the ruler has set, too.
            if (typed !== text) setIsTyped(typed !== '');
            onChange(convertToEnglishNum(typed));
          }}
          onFocus={() => setHasLeft(false)}
          onBlur={() => setHasLeft(true)}
          errorStyle={styles.hidden}
          textStyle={styles.number}
          style={styles.field}
        />
      </View>
      {!isGrowing(person) && (
        <>
          <QVSlider
            ref={slider}
            testID={`${name}_slider`}
            label={t(label)}
            minimumValue={least}
            maximumValue={most}
            onValueChange={(value) => onChange(String(value))}
            containerStyle={[styles.slider, isTyped && styles.still]}
          />
          <View aria-hidden style={styles.row}>
            <Text style={styles.bound}>{least}</Text>
            <Text style={styles.bound}>{most}</Text>
          </View>
        </>
      )}
      {isToBeSaid && !isSound(text, person, measure) && !(isOptional && text === '') ? (
        <AnnouncedText accessibilityRole="alert" style={[QVTextField.style.errorLbl, styles.error]}>
          {sayRange({ ...range, most: `${range.most} ${t(unit)}` }, person)}
        </AnnouncedText>
      ) : null}
    </View>
  );
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 16 },
  measure: { marginBottom: 12 },
  unknown: { marginBottom: 12 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  caption: { flex: 1 },
  note: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  unit: { color: '$gray3', fontFamily: '$fontRegularNew' },
  field: { width: 84, marginBottom: -8 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  error: { marginTop: 4, marginBottom: 0 },
  hidden: { display: 'none' },
  slider: { margin: 0 },
  still: { opacity: 0.5, pointerEvents: 'none' },
  bound: { minWidth: 30, color: '$gray3', fontSize: '$10n', textAlign: 'center' },
});
