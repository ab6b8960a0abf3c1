import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { dayOf, today } from '#/core/utils/days';
import { typedNumber } from '#/core/utils/numbers';

/** A height is in centimetres, a weight in kilograms. */
export type MeasureName = 'height' | 'weight';
export type Range = { least: number; most: number };
type Aged = Pick<PhrPerson, 'age' | 'date_of_birth'>;

/** Room for "102.5". */
export const LONGEST_MEASURE = 5;

/** Beyond these nobody of the age is: a slipped decimal point, or the wrong person. By the first age in years. */
const possible = [
  { from: 16, height: [0, 270], weight: [10, 600] },
  { from: 10, height: [0, 270], weight: [0, 600] },
  { from: 3, height: [0, 200], weight: [0, 160] },
  { from: 1, height: [0, 130], weight: [0, 60] },
  { from: 0, height: [0, 100], weight: [0, 30] },
] as const;

const general = (name: MeasureName): Range =>
  name === 'height'
    ? { least: Constants.MIN_HEIGHT, most: Constants.MAX_HEIGHT }
    : { least: Constants.MIN_WEIGHT, most: Constants.MAX_WEIGHT };

/** The server counts 0 years for whose birth date it lacks, too. */
function yearsOf({ age, date_of_birth }: Aged): number | undefined {
  const birth = dayOf(date_of_birth);
  return birth.isValid() ? today().diff(birth, 'year') : Number.parseInt(String(age), 10) || undefined;
}

/** What a measure may be at the person's age, both ends included, within what the screen or the record takes. */
export function measureRange(name: MeasureName, person: Aged, taken = general(name)): Range {
  const years = yearsOf(person);
  const ofAge = years === undefined ? undefined : possible.find(({ from }) => years >= from)?.[name];
  if (!ofAge) return taken;
  return { least: Math.max(taken.least, ofAge[0]), most: Math.min(taken.most, ofAge[1]) };
}

/** The range as a questionnaire's question has it. */
export function measureQuestion(name: MeasureName, person: Aged) {
  const { least, most } = measureRange(name, person);
  return { range_from: least, range_to: most };
}

export const isWithin = (value: number, { least, most }: Range): boolean => value >= least && value <= most;

/** A recorded measure, unless nobody of the person's age has it. */
export function possibleMeasure(name: MeasureName, person: PhrPerson = {}): number | undefined {
  const value = Number(person[name]);
  return isWithin(value, measureRange(name, person)) ? value : undefined;
}

/** A stored measure as it is shown: 170 of "170.0". */
export function measureText(value: PhrPerson['height']): string {
  const number = Number.parseFloat(String(value ?? ''));
  return Number.isNaN(number) ? '' : String(number);
}

/** The sentence that says what is wrong with a typed measure, or nothing. */
export function measureProblem(name: MeasureName, typed: string, person: Aged): string | undefined {
  const text = typedNumber(typed);
  // A unit behind the number would be sent with it.
  const isNumber = /^\d+(\.\d+)?$/.test(text);
  if (!isNumber || !isWithin(Number(text), general(name))) return t(`${name}_field_validation_error`);
  const range = measureRange(name, person);
  return isWithin(Number(text), range) ? undefined : t('numberBetween', range.least, range.most);
}
