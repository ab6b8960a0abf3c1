import type { PhrPerson } from '#/core/records/health';
import { isoDay } from '#/core/time/dates';
import { dayOf } from '#/core/time/days';

/** Whole days since the start of the day of birth: 0 without a birth date, not a number for an unreadable one. */
export function ageInDays({ date_of_birth }: PhrPerson, day = isoDay()): number {
  return date_of_birth ? dayOf(day).diff(dayOf(date_of_birth), 'day') : 0;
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

/** Behind the word for "age", Arabic has another ending for two of something: "بعمر شهرين". */
export const inGenitive = (age: string): string => age.replace(/ان$/, 'ين');
