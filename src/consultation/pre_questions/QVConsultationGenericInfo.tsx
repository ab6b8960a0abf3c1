import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { AnswerTiles } from '#/consultation/patient/AnswerTiles';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { typedNumber } from '#/core/utils/numbers';
import { getGenderKey } from '#/core/utils/people';
import { areMeasuresMeant, recordedWeight } from '#/phr/shared/areMeasuresMeant';
import { changedFields } from '#/phr/shared/changedFields';
import { isWeightOld, measureText, possibleMeasure, withholdWeight } from '#/phr/shared/measures';
import { shortName } from '#/phr/shared/shortName';
import { Whose } from '#/phr/shared/Whose';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useDraft } from '#/ui/hooks/useDraft';
import { lastOpenedNow, useIsAside } from '#/ui/overlays/asides';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { maySmoke, needsHeight } from './missingAnswers';
import { HEIGHT, isSound, type Measure, SlidingMeasure, WEIGHT } from './SlidingMeasure';
import type { SubmitData } from './stepContract';

export type Vitals = Pick<PhrPerson, 'height' | 'weight' | 'smoker'>;

type Person = Vitals &
  Pick<PhrPerson, 'phr_id' | 'name' | 'image' | 'phr_relation_type_id' | 'age' | 'date_of_birth' | 'gender'>;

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
  const name = shortName(userData);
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
          question={
            userData.gender && name
              ? t(`pre_question_smoking_question_${getGenderKey(userData.gender)}`, name)
              : t('pre_question_smoking_question')
          }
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
      <Whose patient={userData} style={styles.whose} />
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

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 16 },
  whose: { marginBottom: 12 },
  unknown: { marginBottom: 12 },
});
