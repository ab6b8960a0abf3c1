import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { isAdult } from '#/phr/shared/age';

/** What is measured, with the key of its unit's text. */
export const measures = [
  { name: 'height', unit: 'CM' },
  { name: 'weight', unit: 'KG' },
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

export type VitalChoice = (typeof choices)[number];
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
  // A blood type is its own name, and no other word of the servers' is.
  if (name !== 'blood_type' && !options.some((known) => known === option)) return '';
  const isGendered = name === 'marital_status' && (gender === 'male' || gender === 'female');
  return t(isGendered ? `${gender}_${option}` : option);
}
