import type { Pregnancy } from '#/core/records/pregnancy';
import { DAYS_PAST_DUE_TO_BE_SEEN, DAYS_TO_PREGNANCY_TEST } from '#/core/settings/medicalFigures';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay, dayOf, today } from '#/core/utils/days';

export const FULL_TERM_WEEKS = 40;
/** Before this week it is no birth, but a loss. */
export const EARLIEST_BIRTH_WEEKS = 22;
/** Doctors let no pregnancy go on beyond this week. */
const LONGEST_WEEKS = 42;
/** A little more, for a day that is remembered wrongly. */
const MOST_DAYS = 329;
const DAYS_OF_WEEK = 7;
const FULL_TERM_DAYS = FULL_TERM_WEEKS * DAYS_OF_WEEK;
const DAYS_OF_MONTH = 30.5;
const LAST_MONTH = 9;

const moved = (day: string, days: number) => dayOf(day).add(days, 'day').format('YYYY-MM-DD');

/** A birth is due so long after the first day of the last period. */
export const dueDay = (lastPeriod: string): string => moved(lastPeriod, FULL_TERM_DAYS);
export const lastPeriodBefore = (due: string): string => moved(due, -FULL_TERM_DAYS);

/** The day for whoever knows only in which week she is today. */
export const lastPeriodOf = (week: number): string => moved(isoDay(), -week * DAYS_OF_WEEK);

/** Before this day the end of a pregnancy was no birth. */
export const earliestBirth = (lastPeriod?: string): Date | undefined =>
  dateOfDay(lastPeriod && moved(lastPeriod, EARLIEST_BIRTH_WEEKS * DAYS_OF_WEEK));

/** Between these, a running pregnancy is due. They are less than a year apart. */
export const possibleDueDays = (day: string) => ({
  first: moved(day, FULL_TERM_DAYS - MOST_DAYS),
  last: dueDay(moved(day, -DAYS_TO_PREGNANCY_TEST)),
});

/**
 * Whether no pregnancy can be known yet after this day. Who takes it for the day on which she learnt of hers would be weeks
 * behind, and who only hopes for a child enters the period that she has now.
 */
export const isTooRecent = (lastPeriod: string): boolean =>
  today().diff(dayOf(lastPeriod), 'day') < DAYS_TO_PREGNANCY_TEST;

/** Whether a running pregnancy can have begun with this day. */
export const canRunSince = (lastPeriod: string): boolean =>
  !isTooRecent(lastPeriod) && today().diff(dayOf(lastPeriod), 'day') <= MOST_DAYS;

/** Whether a pregnancy is so far that the day of a planned caesarean may be taken for its due date. */
export const isLate = (lastPeriod: string): boolean =>
  today().diff(dayOf(lastPeriod), 'week') >= EARLIEST_BIRTH_WEEKS;

/** Counts a pregnancy on from its last period. One whose day is not known stays as it was read. */
export function asOf(day: string, pregnancy: Pregnancy): Pregnancy {
  const days = dayOf(day).diff(dayOf(pregnancy.date_of_last_period_first_day), 'day');
  if (!(days >= 0)) return pregnancy;

  const weeks = Math.floor(days / DAYS_OF_WEEK);
  const months = Math.min(LAST_MONTH, Math.floor(days / DAYS_OF_MONTH) + 1);
  return {
    ...pregnancy,
    current_week: weeks,
    approximate_age_of_pregnancy: { weeks, months, days: days % DAYS_OF_WEEK },
  };
}

/** The whole weeks that have passed. A record may name only one of its two fields. */
export const weeksPassed = (pregnancy: Pregnancy | null): number =>
  Number(pregnancy?.approximate_age_of_pregnancy?.weeks ?? pregnancy?.current_week) || 0;

/** Whether an end would be a birth by now, and no loss. Nobody knows it of a pregnancy without weeks. */
export const wouldBeBirth = (pregnancy: Pregnancy | null = null): boolean =>
  !pregnancy || weeksPassed(pregnancy) >= EARLIEST_BIRTH_WEEKS;

/** The week that the mother is in, from 1 to 42. */
export const currentWeek = (pregnancy: Pregnancy): number =>
  Math.min(LONGEST_WEEKS, Math.max(1, weeksPassed(pregnancy)));

/** It has ended by now, and nobody has told the app how. Then nothing speaks of a birth to come. */
export const isLongOverdue = (pregnancy: Pregnancy | null): boolean => weeksPassed(pregnancy) > LONGEST_WEEKS;

/** Below zero once the due date has passed. */
function daysLeft(pregnancy: Pregnancy): number {
  const daysBeyond = Number(pregnancy.approximate_age_of_pregnancy?.days) || 0;
  return FULL_TERM_DAYS - weeksPassed(pregnancy) * DAYS_OF_WEEK - daysBeyond;
}

/** The time until the due date; nothing once that has come. */
export function timeLeft(pregnancy: Pregnancy): { weeks: number; days: number } | undefined {
  const days = daysLeft(pregnancy);
  return days > 0 ? { weeks: Math.floor(days / DAYS_OF_WEEK), days: days % DAYS_OF_WEEK } : undefined;
}

/** Whether she should be seen by a doctor, since the child is late. */
export const isPastDue = (pregnancy: Pregnancy): boolean =>
  -daysLeft(pregnancy) >= DAYS_PAST_DUE_TO_BE_SEEN && !isLongOverdue(pregnancy);
