import type { PhrPerson } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import { dangerousSugar, medicalFigures } from '#/core/settings/medicalFigures';
import type { TextKey } from '#/core/text/translate';
import { isPregnant, pregnancyOf } from '#/pregnancy/shared/isPregnant';

/** Nothing but its unit tells the blood sugar from other trackers. */
const SUGAR = /^(mg|mmol)\/d?l$/i;
const MG_PER_MMOL = 18;

export type Reading = Pick<TrackerReading, 'result' | 'unit' | 'readingMessage'>;

/** Who may be pregnant, or may just have given birth, is rather warned once too often. */
export const mayBePregnant = (person?: PhrPerson): boolean =>
  Boolean(isPregnant(person) || pregnancyOf(person));

/** What to do at once about a dangerous reading, as a text key. */
export function readingAdvice(reading: Reading, isPregnant = false): TextKey | undefined {
  const { result, unit, readingMessage } = reading;
  const [value = 0, diastolic] = result.split('/').map(Number);
  if (diastolic !== undefined) {
    const limit = medicalFigures[isPregnant ? 'dangerousPressureInPregnancy' : 'dangerousPressure'];
    const [highest = 0, highestDiastolic = 0] = limit.split('/').map(Number);
    return value >= highest || diastolic >= highestDiastolic ? 'warningReadingTracker' : undefined;
  }
  const [, measure] = SUGAR.exec(unit ?? '') ?? [];
  const sugar = measure && (measure.toLowerCase() === 'mmol' ? value * MG_PER_MMOL : value);
  if (sugar && sugar < dangerousSugar.low) return 'lowSugarAdvice';
  if (sugar && sugar >= dangerousSugar.high) return 'warningReadingTracker';
  return readingMessage === 'warning' ? 'warningReadingTracker' : undefined;
}
