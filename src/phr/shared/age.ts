import type { Dayjs } from 'dayjs';

import type { PhrPerson } from '#/core/records/health';
import { arabicForm } from '#/core/text/counted';
import { dayOf, today } from '#/core/time/days';
import { getGender } from '#/core/utils/people';
import { languageCode } from '#/platform/language';

/** From this age on nobody is a child, and is asked about smoking, alcohol, marriage and pregnancy. */
const ADULT_AGE = 16;

type Age = { unit: 'day' | 'month' | 'year'; count: number };

/** As `arabicForm` chooses them. */
const arabicForms = {
  day: ['يوم', 'يومان', 'أيام', 'يوماً', 'يوم'],
  month: ['شهر', 'شهران', 'أشهر', 'شهراً', 'شهر'],
  year: ['سنة', 'سنتان', 'سنوات', 'سنة', 'سنة'],
} as const;

/** By the age that the server counts. */
export function isAdult({ age }: PhrPerson): boolean {
  return Number.parseInt(String(age), 10) >= ADULT_AGE;
}

/** Who was born before this day is no longer a child. */
export function earliestChildBirth(): Dayjs {
  return today().subtract(ADULT_AGE, 'year');
}

/**
 * "3 years" in the app's language; nothing without a birth date ("2001-03-09"). Only completed units count, since
 * advice for babies hangs on them: days in the first month, months until two years.
 */
export function ageText(birthDate?: string | null): string {
  const birth = dayOf(birthDate);
  if (!birth.isValid()) return '';
  const months = today().diff(birth, 'month');
  const unit = months >= 24 ? 'year' : months >= 1 ? 'month' : 'day';
  const age: Age = { unit, count: Math.max(today().diff(birth, unit), 1) };
  return languageCode() === 'ar' ? inArabic(age) : inEnglish(age);
}

export const genderAndAge = ({ gender, date_of_birth }: PhrPerson): string =>
  [gender && getGender(gender), ageText(date_of_birth)].filter(Boolean).join('  ');

function inEnglish({ unit, count }: Age): string {
  return count === 1 ? `a ${unit}` : `${count} ${unit}s`;
}

export function inArabic({ unit, count }: Age): string {
  const form = arabicForms[unit][arabicForm(count)];
  return count <= 2 ? form : `${count} ${form}`;
}
