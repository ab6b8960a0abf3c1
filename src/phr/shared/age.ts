import type { Dayjs } from 'dayjs';

import type { PhrPerson } from '#/core/records/health';
import { arabicForm } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { dayOf, today } from '#/core/utils/days';
import { getGender } from '#/core/utils/people';
import { languageCode } from '#/platform/language';

/** From this age on nobody is a child, and is asked about smoking, alcohol, marriage and pregnancy. */
const ADULT_AGE = 16;

export type Aged = Pick<PhrPerson, 'age' | 'date_of_birth'>;
type Age = { unit: 'day' | 'month' | 'year'; count: number };

/** As `arabicForm` chooses them. */
const arabicForms = {
  day: ['يوم', 'يومان', 'أيام', 'يوماً', 'يوم'],
  month: ['شهر', 'شهران', 'أشهر', 'شهراً', 'شهر'],
  year: ['سنة', 'سنتان', 'سنوات', 'سنة', 'سنة'],
} as const;

/** The server counts 0 years for whose birth date it lacks, too. */
export function yearsOf({ age, date_of_birth }: Aged): number | undefined {
  const birth = dayOf(date_of_birth);
  return birth.isValid() ? today().diff(birth, 'year') : Number.parseInt(String(age), 10) || undefined;
}

/** By the age that the server counts. */
export function isAdult({ age }: PhrPerson): boolean {
  return Number.parseInt(String(age), 10) >= ADULT_AGE;
}

/** Who was born before this day is no longer a child. */
export function earliestChildBirth(): Dayjs {
  return today().subtract(ADULT_AGE, 'year');
}

/** Without a birth date nobody is taken for a child. */
export function isGrowing({ date_of_birth }: PhrPerson): boolean {
  const birth = dayOf(date_of_birth);
  return birth.isValid() && !birth.isBefore(earliestChildBirth());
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

/** Stands beside what a child's age decides: the birth date may be a slip. */
export const ageOfChild = (person: Aged): string | false =>
  isGrowing(person) && `${t('theAge')}: ${ageText(person.date_of_birth)}`;

export const genderAndAge = ({ gender, date_of_birth }: PhrPerson): string =>
  [gender && getGender(gender), ageText(date_of_birth)].filter(Boolean).join('  ');

function inEnglish({ unit, count }: Age): string {
  return count === 1 ? `a ${unit}` : `${count} ${unit}s`;
}

export function inArabic({ unit, count }: Age): string {
  const form = arabicForms[unit][arabicForm(count)];
  return count <= 2 ? form : `${count} ${form}`;
}
