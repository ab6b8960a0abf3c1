import { isWithDoctor, openConsultation } from '#/consultation/shared/running';
import { askDoctorAbout } from '#/consultation/shared/showConsultationMediums';
import { whenFree } from '#/consultation/shared/whenFree';
import { getPhrData } from '#/core/endpoints/health';
import { goOnFromHere } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { MOST_HBA1C, YEARS_OF_PREGNANCY } from '#/core/settings/medicalFigures';
import { isWithDoctors } from '#/core/store/actions';
import { doseText } from '#/core/text/doseText';
import { type TextKey, t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { numberIn } from '#/core/utils/numbers';
import { yearsOf } from '#/phr/shared/age';
import { areMeasuresMeant } from '#/phr/shared/areMeasuresMeant';
import { isWithin, measureProblem } from '#/phr/shared/measures';
import type { NewRecord } from '#/phr/shared/recordLists';
import { otherName } from '#/phr/shared/shortName';
import { answered } from '#/ui/overlays/askFirst';
import { isLayerOpen } from '#/ui/overlays/layers';
import { type AlertButton, QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { noteMeasured } from './lowReading';
import { isJudgedAsPregnant, type Reading, readingAdvice, sugarUnit } from './readingAdvice';
import { isBloodPressure, readTrackers, takenAt } from './trackers';
import { METER_WORDS, settleReading } from './typedReading';
import { isWeight } from './weight';

/**
 * Whoever has measured something dangerous hears what to do before anything is sent: a line may be slow, or dead. Answers
 * whether it was a danger, and nothing when the member says that the number is wrong, or goes back to it: no doctor may read
 * of it.
 */
export async function tellDanger(
  phrId: PhrId,
  reading: Reading,
  person: PhrPerson = {},
): Promise<boolean | undefined> {
  // Without a unit, nobody knows what the result is of.
  const advice =
    reading.unit && (readingAdvice(reading, person) ?? (await adviceInPregnancy(phrId, reading, person)));
  if (!advice) {
    noteMeasured(phrId, reading);
    return false;
  }
  const result = `${reading.result} ${reading.unit}`;
  const signs = reading.result.includes('/') ? 'signsOfHighPressure' : 'signsOfHighSugar';
  // What is low names its own.
  const emergency = /^(warning|veryHigh)/.test(advice) ? t(signs) : undefined;
  // It may be sent days later.
  const day = namedDay(takenAt(reading).date);
  const question = doseText(otherName(phrId), t('readingForDoctor', result), day);
  const isHere = rememberMember();
  const isRight = await answered<boolean>((answer) =>
    showAdvice({ advice, emergency, result: leftToRight(result), question }, answer),
  );
  if (!isHere() || !isRight) return undefined;
  noteMeasured(phrId, reading);
  return true;
}

/**
 * To be called before `tellDanger`, for saying that the result could not be saved: that never covers the way to a doctor,
 * and waits for whoever has gone there.
 */
export function onceBackFromDoctor(): (say: () => void) => Promise<void> {
  const [isSameMember, fromHere] = [rememberMember(), goOnFromHere()];
  return async (say) => {
    if (await whenFree(isSameMember, () => isLayerOpen())) fromHere(say);
  };
}

async function adviceInPregnancy(
  phrId: PhrId,
  reading: Reading,
  person: PhrPerson,
): Promise<TextKey | undefined> {
  const { least } = YEARS_OF_PREGNANCY;
  const mayBePregnant = person.gender !== 'male' && isWithin(yearsOf(person) ?? least, YEARS_OF_PREGNANCY);
  const advice = mayBePregnant ? readingAdvice(reading, person, true) : undefined;
  if (!advice) return undefined;
  const { code, data } = await getPhrData({ id: phrId, expand: 'phrPregnancy' });
  return code !== 200 || isJudgedAsPregnant(data) ? advice : undefined;
}

const POUNDS = /\blbs?\b|pound|رطل/i;
const KG_OF_POUND = 0.4536;
const HBA1C = /a1c|تراكمي/i;

type Settled = Pick<Reading, 'result' | 'unit'> & Pick<TrackerLab, 'conditionTags'>;

/**
 * What a result means that is entered in the health record, if it is of a test that members measure themselves. Nothing
 * when they would rather write it again.
 */
export async function settleResult(
  { id, title }: NewRecord,
  typed: string,
  person: PhrPerson = {},
  typedUnit = '',
): Promise<Settled | undefined> {
  const qvo_lab_id = Number(id);
  if (isBloodPressure(qvo_lab_id)) {
    const result = await settleReading(typed, { qvo_lab_id });
    return result ? { result, unit: 'mmHg' } : undefined;
  }
  const { data: trackers, ...reply } = await readTrackers();
  // Nobody would know that a 42 is a blood sugar.
  if (!trackers) return void showAllResponseMessage(reply);
  const number = numberIn(typed);
  if (HBA1C.test(title) && Number(number) > MOST_HBA1C)
    return void QVAlert.show({ title: t('isSugarOfMeter') });

  const tracker = trackers.find((one) => isSameId(one.qvo_lab_id, id));
  const unit = tracker?.labUnit?.unit;
  if (!tracker || !unit) return { result: typed };
  const meterUnit = `${typed} ${typedUnit}`;
  if (isWeight(tracker)) return settleWeight(number, POUNDS.test(meterUnit), unit, person);
  // A result may be in other words, too.
  const isRead = !Number.isNaN(Number(number)) || METER_WORDS.includes(number.toUpperCase());
  if (!sugarUnit(unit) || !isRead) return { result: number };
  const result = await settleReading(number, { ...tracker, unit, meterUnit });
  return result ? { result, unit, conditionTags: tracker.conditionTags } : undefined;
}

async function settleWeight(
  typed: string,
  isInPounds: boolean,
  unit: string,
  person: PhrPerson,
): Promise<Settled | undefined> {
  const result = isInPounds ? (Number(typed) * KG_OF_POUND).toFixed(1) : typed;
  const problem = measureProblem('weight', result, person);
  if (problem) return void QVAlert.show({ title: problem });
  return (await areMeasuresMeant(person, { weight: result })) ? { result, unit } : undefined;
}

/** What saves in the next minutes comes before any doctor. */
const FIRST_AID: Partial<Record<TextKey, TextKey>> = {
  veryLowSugarAdvice: 'sugarFirst',
  lowSugarAdvice: 'sugarFirst',
  lowSugarOfBaby: 'feedingFirst',
};

type Danger = { advice: TextKey; emergency?: string; result: string; question: string };

/** It may be the only word of a danger that the person hears, so it stands until it is answered. */
function showAdvice(
  { advice, emergency, result, question }: Danger,
  answer: (isRight: boolean) => void,
): void {
  const isHeard = isWithDoctor();
  const whatToDo = t(isHeard && advice === 'warningReadingTracker' ? 'tellDoctorReading' : advice);
  const closing = (isRight: boolean) => (close: () => void) => {
    close();
    answer(isRight);
  };
  const firstAid = FIRST_AID[advice];
  const heard = { label: t(firstAid ?? 'ok'), secondary: !firstAid, action: closing(true) };
  const toDoctor = isHeard ? [] : [{ ...wayToDoctor(question, answer), secondary: Boolean(firstAid) }];
  QVAlert.show({
    // Who has mistyped it must notice before they act: sugar would harm somebody whose sugar is high.
    title: `${result}\n${whatToDo}`,
    body: emergency,
    verticalButtons: true,
    buttons: [
      ...(firstAid ? [heard, ...toDoctor] : [...toDoctor, heard]),
      { label: t('isWrongNumber'), secondary: true, action: closing(false) },
    ],
  });
}

/** Nobody has two at a time. */
function wayToDoctor(question: string, answer: (isRight: boolean) => void): AlertButton {
  const running = Constants.store?.getState().consultation ?? null;
  const isRunning = isWithDoctors(running);
  return {
    label: t(isRunning ? 'backToConsultation' : 'callDoctorNow'),
    action(close) {
      close();
      answer(true);
      if (isRunning) openConsultation(running);
      else askDoctorAbout(question);
    },
  };
}
