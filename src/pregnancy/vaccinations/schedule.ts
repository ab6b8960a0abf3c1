import type { PhrVaccination, Vaccine } from '#/core/records/children';
import type { PhrPerson } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { inArabic } from '#/phr/shared/age';
import { inGenitive } from '../child/childAge';

/** The two halves of the schedule, by the keys of their names. */
export const vaccineKinds = ['VaccinationRequired', 'OptionalVaccination'] as const satisfies TextKey[];
export type VaccineKind = (typeof vaccineKinds)[number];

const MONTH = 30.4;

/** Clinics give some doses early. From so many days before its own, a dose can be entered. */
const DAYS_EARLY = 14;

/**
 * The vaccines of a kind whose age has come or that were given, and those still ahead, for a child of so many days.
 * The next is the first of these.
 */
export function divided(schedule: Vaccine[], kind: VaccineKind, age: number, records: PhrVaccination[] = []) {
  const isRequired = kind === 'VaccinationRequired';
  const isMissing = (vaccine: Vaccine) => !doseOf(vaccine, records);
  const vaccines = schedule
    .filter(({ is_mandatory }) => (Number(is_mandatory) === 1) === isRequired)
    .sort((one, other) => one.schedule - other.schedule);
  const previous = vaccines.filter((vaccine) => vaccine.schedule <= age || !isMissing(vaccine));
  const upcoming = vaccines.filter((vaccine) => vaccine.schedule > age && isMissing(vaccine));
  return { previous, upcoming, next: upcoming[0] };
}

export const canBeEntered = ({ schedule }: Vaccine, age: number): boolean => schedule - DAYS_EARLY <= age;

/** The day on which a child should get a vaccine. Past it, the child may well have got it: the book only lacks it. */
export function dueText({ schedule }: Vaccine, { date_of_birth }: PhrPerson): string {
  const day = dayOf(date_of_birth).add(schedule, 'day');
  const text = formatDate(day, 'D MMMM YYYY');
  return day.isBefore(today()) ? t('vaccineNotRecorded', text) : text;
}

/** The record of a vaccine among a child's. Of several, the one that was made last counts. */
export function doseOf(vaccine: Vaccine, records: PhrVaccination[]): PhrVaccination | undefined {
  const id = String(vaccine.qvo_vaccine_calculator_configuration_id);
  return records
    .filter((record) => String(record.qvo_vaccine_calculator_configuration_id) === id)
    .sort((one, other) => one.qvo_phr_vaccination_id - other.qvo_phr_vaccination_id)
    .at(-1);
}

/** When a vaccine is due, in Arabic as its name is. The mark keeps the number before its unit in an English line. */
export function dueAgeText({ schedule: days }: Pick<Vaccine, 'schedule'>): string {
  return days > 0 ? `\u200F${inGenitive(inArabic(dueAge(days)))}` : 'الولادة';
}

/** Never rounded to years: the dose of 18 months is not due at "a year". */
function dueAge(days: number) {
  const months = Math.round(days / MONTH);
  if (days < 56 && Math.abs(days - MONTH) > 3) return { unit: 'day', count: days } as const;
  if (months % 12 === 0) return { unit: 'year', count: months / 12 } as const;
  return { unit: 'month', count: months } as const;
}
