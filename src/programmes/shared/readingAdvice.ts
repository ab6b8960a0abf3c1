import dayjs from 'dayjs';

import type { PhrPerson } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import { currentMember } from '#/core/session/currentMember';
import { dangerousSugar, MINUTES_OF_LOW_SUGAR, medicalFigures } from '#/core/settings/medicalFigures';
import type { TextKey } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { hasJustGivenBirth, isPregnant, pregnancyOf } from '#/pregnancy/shared/isPregnant';
import { takenAt } from './trackers';

export const MG_PER_MMOL = 18;

/** "mg" or "mmol". Nothing but its unit tells the blood sugar from other trackers. */
export const sugarUnit = (unit?: string | null): string | undefined =>
  /^(mg|mmol)\/d?l$/i.exec(unit ?? '')?.[1]?.toLowerCase();

export type Reading = Pick<TrackerReading, 'result' | 'unit' | 'readingMessage'>;

/** After a birth the limits hold for some weeks. Who may be pregnant is rather warned once too often. */
export const mayBePregnant = (person?: PhrPerson): boolean =>
  Boolean(isPregnant(person) || pregnancyOf(person) || hasJustGivenBirth(person));

/** An older reading is no reason to act now, and sugar is taken at once or after another measurement. */
export function adviceOfToday(reading: TrackerReading): TextKey | undefined {
  if (takenAt(reading).date !== isoDay()) return undefined;
  const { myPhr, phrs = [] } = currentMember() ?? {};
  const person = [myPhr, ...phrs].find((one) => isSameId(one?.phr_id, reading.phr_id));
  const advice = readingAdvice(reading, mayBePregnant(person));
  const minutes = dayjs().diff(localMoment(reading.created_at), 'minute');
  return advice === 'lowSugarAdvice' && minutes > MINUTES_OF_LOW_SUGAR ? undefined : advice;
}

/** What to do at once about a dangerous reading, as a text key. */
export function readingAdvice(reading: Reading, isPregnant = false): TextKey | undefined {
  const { result, unit, readingMessage } = reading;
  const [value = 0, diastolic] = result.split('/').map(Number);
  if (diastolic !== undefined) {
    const reaches = (limit: string) => {
      const [highest = 0, highestDiastolic = 0] = limit.split('/').map(Number);
      return value >= highest || diastolic >= highestDiastolic;
    };
    if (!isPregnant) return reaches(medicalFigures.dangerousPressure) ? 'warningReadingTracker' : undefined;
    if (reaches(medicalFigures.dangerousPressureInPregnancy)) return 'warningReadingTracker';
    return reaches(medicalFigures.highPressureInPregnancy) ? 'highPressureInPregnancy' : undefined;
  }
  const measure = sugarUnit(unit);
  const sugar = measure && (measure === 'mmol' ? value * MG_PER_MMOL : value);
  if (sugar && sugar < dangerousSugar.low) return 'lowSugarAdvice';
  if (sugar && sugar >= dangerousSugar.high) return 'warningReadingTracker';
  return readingMessage === 'warning' ? 'warningReadingTracker' : undefined;
}
