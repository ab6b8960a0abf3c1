import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { type TextKey, t } from '#/core/text/translate';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { isAdult } from '#/phr/shared/age';

/** What is measured, with the key of its unit's text. Both ends of a range are allowed. */
export const measures = [
  {
    name: 'height',
    unit: 'CM',
    error: 'height_field_validation_error',
    range: () => ({ least: Constants.MIN_HEIGHT, most: Constants.MAX_HEIGHT }),
  },
  {
    name: 'weight',
    unit: 'KG',
    error: 'weight_field_validation_error',
    range: () => ({ least: Constants.MIN_WEIGHT, most: Constants.MAX_WEIGHT }),
  },
] as const;

const choices = [
  {
    name: 'blood_type',
    isForAdults: false,
    options: ['A+', 'B+', 'O+', 'AB+', 'A-', 'B-', 'O-', 'AB-'],
  },
  { name: 'smoker', isForAdults: true, options: ['yes', 'no'] },
  { name: 'alchoholic', isForAdults: true, options: ['yes', 'no'] },
  { name: 'marital_status', isForAdults: true, options: ['single', 'married', 'widow', 'divorced'] },
] as const;

type Measure = (typeof measures)[number];
export type VitalChoice = (typeof choices)[number];
export type MeasureName = Measure['name'];
type ChoiceName = VitalChoice['name'];

/** What is chosen, by the keys of the options, which are also what the server knows. */
export function vitalChoices(person: PhrPerson): readonly VitalChoice[] {
  return choices.filter(({ isForAdults }) => !isForAdults || isAdult(person));
}

/** What a person has chosen. Older records hold the option's text in place of its key. */
export function chosenVitals(person: PhrPerson): Partial<Record<ChoiceName, string>> {
  const keyOf = ({ name, options }: VitalChoice) => {
    const stored = person[name] ?? '';
    return options.find((option: string) => stored === option || stored === t(option)) ?? stored;
  };
  return Object.fromEntries(vitalChoices(person).map((choice) => [choice.name, keyOf(choice)]));
}

/** The text of an option. Arabic names a marital status by the person's gender. */
export function optionLabel({ name, options }: VitalChoice, option: string, { gender }: PhrPerson): string {
  const isGendered = name === 'marital_status' && (gender === 'male' || gender === 'female');
  return t(isGendered && options.some((known) => known === option) ? `${gender}_${option}` : option);
}

/** A stored measure as it is shown: 170 of "170.0". */
export function measureText(value: PhrPerson['height']): string {
  const number = Number.parseFloat(String(value ?? ''));
  return Number.isNaN(number) ? '' : String(number);
}

/** A measure as it is sent. */
export function sentMeasure(typed: string): string {
  return convertToEnglishNum(typed).trim();
}

/** The key of what is wrong with a typed measure, or nothing. It may be left out. */
export function measureProblem({ range, error }: Measure, typed: string): TextKey | undefined {
  const text = sentMeasure(typed);
  if (text === '') return undefined;
  const { least, most } = range();
  // A unit behind the number would be sent with it.
  const isNumber = /^\d+(\.\d+)?$/.test(text);
  return isNumber && Number(text) >= least && Number(text) <= most ? undefined : error;
}
