import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { typedNumber } from '#/core/utils/numbers';

/** A height is in centimetres, a weight in kilograms. */
export type MeasureName = 'height' | 'weight';
export type Range = { least: number; most: number };

/** Room for "102.5". */
export const LONGEST_MEASURE = 5;

/** What a measure may be, both ends included. */
export const measureRange = (name: MeasureName): Range =>
  name === 'height'
    ? { least: Constants.MIN_HEIGHT, most: Constants.MAX_HEIGHT }
    : { least: Constants.MIN_WEIGHT, most: Constants.MAX_WEIGHT };

/** The range as a questionnaire's question has it. */
export function measureQuestion(name: MeasureName) {
  const { least, most } = measureRange(name);
  return { range_from: least, range_to: most };
}

export const isWithin = (value: number, { least, most }: Range): boolean => value >= least && value <= most;

/** A recorded measure, unless nobody has it. */
export function possibleMeasure(name: MeasureName, person: PhrPerson = {}): number | undefined {
  const value = Number(person[name]);
  return isWithin(value, measureRange(name)) ? value : undefined;
}

/** A stored measure as it is shown: 170 of "170.0". */
export function measureText(value: PhrPerson['height']): string {
  const number = Number.parseFloat(String(value ?? ''));
  return Number.isNaN(number) ? '' : String(number);
}

/** The sentence that says what is wrong with a typed measure, or nothing. */
export function measureProblem(name: MeasureName, typed: string): string | undefined {
  const text = typedNumber(typed);
  // A unit behind the number would be sent with it.
  const isNumber = /^\d+(\.\d+)?$/.test(text);
  const isPossible = isNumber && isWithin(Number(text), measureRange(name));
  return isPossible ? undefined : t(`${name}_field_validation_error`);
}
