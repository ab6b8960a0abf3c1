import type { PhrPerson } from '#/core/records/health';
import { dayOf, today } from '#/core/utils/days';
import { heightWeight } from '../shared/heightWeight';

/** Whole days since the start of the day of birth: 0 without a birth date, not a number for an unreadable one. */
export function ageInDays({ date_of_birth }: PhrPerson): number {
  return date_of_birth ? today().diff(dayOf(date_of_birth), 'day') : 0;
}

/** By the age that the server counts, which comes as a number or a text. */
export function isUnderSeven({ age }: PhrPerson): boolean {
  return Number.parseInt(String(age), 10) < 7;
}

/** The tag under which the server files tips, articles and questions for a child of so many days. */
export function ageTag(age: number): string {
  const days = Math.max(age || 0, 0);
  if (days < 360) return `child${Math.floor(days / 30)}m${Math.round((days % 30) / 7)}w`;
  const years = Math.floor(days / 365);
  const months = Math.round((days % 365) / 30);
  if (years >= 5) return `childage${years}`;
  return years >= 1 ? `child${years}y${months}m` : `child${months}m0w`;
}

/** The centimetres and kilograms that are usual for this child, as the table writes them. */
export function usualGrowth({ gender, date_of_birth }: PhrPerson) {
  if (!date_of_birth || today().isBefore(dayOf(date_of_birth))) return undefined;
  const months = today().diff(dayOf(date_of_birth), 'month');
  const age = months < 24 ? `${months} months` : `${Math.round(months / 12)} years`;
  const row = heightWeight.find((one) => one.gender === gender && one.age === age);
  return row && { height: metricFigure(row.height), weight: metricFigure(row.weight) };
}

const metricFigure = (text: string): string => /\((\S+)/.exec(text)?.[1] ?? '';

/** Behind the word for "age", Arabic has another ending for two of something: "بعمر شهرين". */
export const inGenitive = (age: string): string => age.replace(/ان$/, 'ين');
