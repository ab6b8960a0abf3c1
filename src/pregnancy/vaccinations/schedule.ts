import type { PhrVaccination, Vaccine } from '#/core/records/children';
import type { PhrPerson } from '#/core/records/health';
import { DAYS_BETWEEN_DOSES, DAYS_TO_CATCH_UP, DAYS_TO_NEXT_DOSE } from '#/core/settings/medicalFigures';
import { type TextKey, t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { inArabic } from '#/phr/shared/age';
import { inGenitive } from '../child/childAge';

/** The two halves of the schedule, by the keys of their names. */
export const vaccineKinds = ['VaccinationRequired', 'OptionalVaccination'] as const satisfies TextKey[];
export type VaccineKind = (typeof vaccineKinds)[number];

const MONTH = 30.4;
const YEAR = 365;

/** Some countries give at 6, 10 and 14 weeks what others give at 2, 3 and 4 months. From then on it can be entered. */
const DAYS_EARLY = 28;

const isOfSeries = (one: Vaccine, other: Vaccine): boolean =>
  one === other || Boolean(one.drug?.name && one.drug.name === other.drug?.name);

/** The schedule as it is for one child: after a late dose the next waits no longer than it must. */
export function scheduleOf({ date_of_birth, phrVaccinations }: PhrPerson, schedule: Vaccine[]): Vaccine[] {
  const timed: Vaccine[] = [];
  const reachedAt = (vaccine: Vaccine) => {
    const dose = doseOf(vaccine, phrVaccinations ?? []);
    return dose ? dayOf(dose.taken_at).diff(dayOf(date_of_birth), 'day') : dueAt(vaccine);
  };
  for (const vaccine of [...schedule].sort((one, other) => one.schedule - other.schedule)) {
    const earlier = timed.filter((one) => one.schedule < vaccine.schedule && isOfSeries(one, vaccine));
    const distance = Math.min(DAYS_TO_NEXT_DOSE, vaccine.schedule - (earlier.at(-1)?.schedule ?? 0));
    const due = Math.max(vaccine.schedule, ...earlier.map((one) => reachedAt(one) + distance));
    timed.push({ ...vaccine, due });
  }
  return timed;
}

/**
 * The recorded dose of the same series that a day contradicts: an earlier one that was given later, or just before. Whoever
 * copies a book slips by a month.
 */
export function contradicted(vaccine: Vaccine, day: string, schedule: Vaccine[], records: PhrVaccination[]) {
  return schedule
    .filter((one) => one.schedule !== vaccine.schedule && isOfSeries(one, vaccine))
    .map((one) => ({ ...one, name: one.drug?.name_ar, day: doseOf(one, records)?.taken_at }))
    .find((one) => {
      const days = dayOf(day).diff(dayOf(one.day), 'day');
      return (one.schedule < vaccine.schedule ? days : -days) < DAYS_BETWEEN_DOSES;
    });
}

/** The age in days. */
export const dueAt = ({ due, schedule }: Vaccine): number => due ?? schedule;

/**
 * The vaccines of a kind whose age has come or that were given, and those still ahead, for a child of so many days.
 * Next are all whose day has lately come and those of the first day ahead, and never a later dose of a series before one
 * that is missing. There are none while the child's records are not known. The child is behind with what is missing for long, unless
 * it is optional. A day in some years isn't the next one then.
 */
export function divided(schedule: Vaccine[], kind: VaccineKind, age: number, records?: PhrVaccination[]) {
  const isRequired = kind === 'VaccinationRequired';
  const isMissing = (vaccine: Vaccine) => !doseOf(vaccine, records ?? []);
  const vaccines = schedule
    .filter(({ is_mandatory }) => (Number(is_mandatory) === 1) === isRequired)
    .sort((one, other) => dueAt(one) - dueAt(other));
  const previous = vaccines.filter((vaccine) => dueAt(vaccine) <= age || !isMissing(vaccine));
  const upcoming = vaccines.filter((vaccine) => dueAt(vaccine) > age && isMissing(vaccine));
  const missing = records ? vaccines.filter(isMissing) : [];
  const isOld = (vaccine: Vaccine) => dueAt(vaccine) + DAYS_TO_CATCH_UP < age;
  const behind = isRequired ? missing.filter(isOld).length : 0;
  // An older child without any dose of the first year has those in another book.
  const ages = records?.map(({ taken_at }) => age - today().diff(dayOf(taken_at), 'day')) ?? [];
  const isNewHere = Math.min(age, ...ages) > YEAR;
  const inTime = missing.filter((vaccine) => !isOld(vaccine));
  const firstOfSeries = (vaccine: Vaccine) => missing.find((one) => isOfSeries(one, vaccine)) ?? vaccine;
  const awaited = isNewHere ? inTime : [...new Set(inTime.map(firstOfSeries))];
  // What is long past may be given no more: it comes last.
  const due = awaited
    .filter((vaccine) => dueAt(vaccine) <= age)
    .sort((one, other) => +isOld(one) - +isOld(other));
  const isAllGiven = !behind && due.length === 0;
  const ahead = awaited.filter(
    (vaccine) => dueAt(vaccine) > age && (isAllGiven || dueAt(vaccine) <= age + DAYS_TO_CATCH_UP),
  );
  const ofNextDay = ahead.filter((vaccine) => ahead[0] && dueAt(vaccine) === dueAt(ahead[0]));
  return { previous, upcoming, next: [...due, ...ofNextDay], behind };
}

export const canBeEntered = ({ schedule }: Vaccine, age: number): boolean => schedule - DAYS_EARLY <= age;

/** The day on which a child should get a vaccine. Past it, the child may well have got it: the book only lacks it. */
export function dueText(vaccine: Vaccine, { date_of_birth }: PhrPerson): string {
  const day = dayOf(date_of_birth).add(dueAt(vaccine), 'day');
  const text = formatDate(day, 'D MMMM YYYY');
  return day.isBefore(today()) ? t('vaccineNotRecorded', text) : text;
}

/**
 * Where the wheels for the date of an old dose start, for whoever copies a book: near the day when it was due, and seldom on
 * the very one, which is no choice there. What is due now was given today.
 */
export function nearDue(vaccine: Vaccine, { date_of_birth }: PhrPerson): Date | undefined {
  const birth = dayOf(date_of_birth);
  const due = birth.add(dueAt(vaccine), 'day');
  if (today().diff(due, 'day') <= DAYS_TO_CATCH_UP) return undefined;
  const month = due.startOf('month');
  return (month.isAfter(birth) ? month : birth.add(1, 'day')).toDate();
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
