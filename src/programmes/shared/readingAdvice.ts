import dayjs from 'dayjs';

import type { PhrPerson } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import { personOf } from '#/core/session/family';
import { serverNow } from '#/core/session/serverClock';
import {
  DAYS_TO_MEASURE_AGAIN,
  dangerousSugar,
  HOUR_OF_NEXT_DAY,
  highSugarInPregnancy,
  lowSystolic,
  MINUTES_OF_LOW_SUGAR,
  medicalFigures,
  raisedSugar,
  YEARS_TO_ADULT_PRESSURE,
} from '#/core/settings/medicalFigures';
import type { TextKey } from '#/core/text/translate';
import { dayOf } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { yearsOf } from '#/phr/shared/age';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import {
  countedFor,
  hasJustGivenBirth,
  isMaybe,
  isPregnant,
  pregnancyOf,
} from '#/pregnancy/shared/isPregnant';
import { hasDiabetes } from '#/questionnaires/shared/commonEntries';
import { takenAt } from './trackers';

export const MG_PER_MMOL = 18;

/** "mg" or "mmol". Nothing but its unit tells the blood sugar from other trackers. */
export const sugarUnit = (unit?: string | null): string | undefined =>
  /^(mg|mmol)\/d?l$/i.exec(unit ?? '')?.[1]?.toLowerCase();

export type Reading = Pick<TrackerReading, 'result' | 'unit' | 'readingMessage' | 'lab_date' | 'created_at'>;

/** It need not be saved yet. */
export type Measured = Omit<TrackerReading, 'qvo_phr_lab_result_id'>;

/** After a birth the limits hold for some weeks. Who may be pregnant is rather warned once too often. */
export const isJudgedAsPregnant = (person?: PhrPerson): boolean =>
  Boolean(
    isPregnant(person) ||
      isMaybe(person) ||
      pregnancyOf(person) ||
      countedFor(person) ||
      hasJustGivenBirth(person),
  );

/** The member's own record tells more than the family's list. */
const personIn = ({ phr_id }: Measured): PhrPerson | undefined =>
  isSameId(ownPerson()?.phr_id, phr_id) ? ownPerson() : personOf(phr_id);

/** The limits of a blood sugar, which are in mg/dL, in its own unit. */
function inUnitOf<Limit extends string>({ unit }: Measured, limits: Record<Limit, number>) {
  const inUnit = (mg: number) => (sugarUnit(unit) === 'mmol' ? Number((mg / MG_PER_MMOL).toFixed(1)) : mg);
  const all = Object.entries<number>(limits).map(([name, mg]) => [name, inUnit(mg)]);
  return Object.fromEntries(all) as typeof limits;
}

/** From where on a blood sugar is too high for the pregnancy in which it was taken, in its own unit. */
export function sugarLimits(reading: Measured) {
  const person = personIn(reading);
  const measure = sugarUnit(reading.unit);
  const counted = countedFor(person);
  const start = (pregnancyOf(person) ?? counted)?.date_of_last_period_first_day;
  if (!measure || !(isPregnant(person) || counted) || (start && takenAt(reading).date < start))
    return undefined;
  return inUnitOf(reading, highSugarInPregnancy);
}

/** From where on it is not normal, unless the person is known to have diabetes: the servers go by their targets for everybody. */
export function limitsWithoutDiabetes(reading: Measured) {
  return sugarUnit(reading.unit) && !hasDiabetes(personOf(reading.phr_id))
    ? inUnitOf(reading, raisedSugar)
    : undefined;
}

/** The servers judge everybody's blood pressure as an adult's. */
export function isChildsPressure(reading: Measured): boolean {
  const years = yearsOf(personIn(reading) ?? {});
  return years !== undefined && years < YEARS_TO_ADULT_PRESSURE && reading.result.includes('/');
}

/** What to do now about a reading that stands in a list. Only after the `isLatest` may nobody have measured again. */
export function adviceNow(reading: Measured, isLatest: boolean): TextKey | undefined {
  const person = personIn(reading);
  const advice = readingAdvice(reading, person, isJudgedAsPregnant(person));
  return !isLatest && /measureAgain|lowSugar/i.test(advice ?? '') ? undefined : advice;
}

/**
 * What to do now about a dangerous reading, as a text key. One without a day is of today. What was dangerous yesterday may
 * still be so.
 */
export function readingAdvice(reading: Reading, person?: PhrPerson, isPregnant = false): TextKey | undefined {
  const daysAgo = dayOf(dayjs().subtract(HOUR_OF_NEXT_DAY, 'hour')).diff(dayOf(takenAt(reading).date), 'day');
  if (daysAgo > DAYS_TO_MEASURE_AGAIN) return undefined;
  const years = person && yearsOf(person);
  if (isLowSugar(reading)) return lowSugarAdvice(reading, daysAgo > 0, years);
  const advice = adviceAtOnce(reading, isPregnant, years);
  return advice && daysAgo > 0 ? 'measureAgain' : advice;
}

/** In mg/dL. Of anything else it is no number, and in no range. */
function sugarOf({ result, unit }: Reading): number {
  const measure = sugarUnit(unit);
  return (measure && Number(result) * (measure === 'mmol' ? MG_PER_MMOL : 1)) || Number.NaN;
}

export const isLowSugar = (reading: Reading): boolean => sugarOf(reading) < dangerousSugar.low;

function lowSugarAdvice(reading: Reading, wasBefore: boolean, years?: number): TextKey | undefined {
  const isVeryLow = sugarOf(reading) < dangerousSugar.veryLow;
  // By then some was taken, or it was measured again. What has made it so low may come again with the next dose.
  const isOver =
    wasBefore || dayjs(serverNow()).diff(localMoment(reading.created_at), 'minute') > MINUTES_OF_LOW_SUGAR;
  // A juice harms a newborn.
  if (years === 0) return isOver ? undefined : 'lowSugarOfBaby';
  if (isOver) return isVeryLow ? 'lowSugarBefore' : undefined;
  return isVeryLow ? 'veryLowSugarAdvice' : 'lowSugarAdvice';
}

function adviceAtOnce(reading: Reading, isPregnant: boolean, years?: number): TextKey | undefined {
  const [systolic = 0, diastolic] = reading.result.split('/').map(Number);
  if (diastolic !== undefined) return pressureAdvice(systolic, diastolic, isPregnant, years);
  const sugar = sugarOf(reading);
  if (sugar >= dangerousSugar.high || reading.readingMessage === 'warning') return 'warningReadingTracker';
  return isPregnant && sugar >= dangerousSugar.highInPregnancy ? 'veryHighSugarInPregnancy' : undefined;
}

function pressureAdvice(
  systolic: number,
  diastolic: number,
  isPregnant: boolean,
  years?: number,
): TextKey | undefined {
  const reaches = (limit: string) => {
    const [highest = 0, highestDiastolic = 0] = limit.split('/').map(Number);
    return systolic >= highest || diastolic >= highestDiastolic;
  };
  if (systolic < lowSystolic(years)) return 'lowPressureAdvice';
  if (!isPregnant) return reaches(medicalFigures.dangerousPressure) ? 'warningReadingTracker' : undefined;
  if (reaches(medicalFigures.dangerousPressureInPregnancy)) return 'warningReadingTracker';
  return reaches(medicalFigures.highPressureInPregnancy) ? 'highPressureInPregnancy' : undefined;
}
