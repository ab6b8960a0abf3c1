import type { Pregnancy } from '#/core/records/pregnancy';
import { dayOf, today } from '#/core/time/days';

export const FULL_TERM_WEEKS = 40;
/** Before this week it is no birth, but a loss. */
export const EARLIEST_BIRTH_WEEKS = 22;
/** Doctors let no pregnancy go on for longer. */
const LONGEST_WEEKS = 42;
/** A little more, for a day that is remembered wrongly. */
const MOST_DAYS = 329;
const DAYS_OF_WEEK = 7;
const DAYS_OF_MONTH = 30.5;
const LAST_MONTH = 9;

/** Whether a running pregnancy can have begun with this day. */
export function canRunSince(lastPeriod: string): boolean {
  const days = today().diff(dayOf(lastPeriod), 'day');
  return days >= 0 && days <= MOST_DAYS;
}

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

/** The week that the mother is in, from 1 to 40. One who is overdue stays in the last. */
export function currentWeek(pregnancy: Pregnancy | null): number {
  return Math.min(FULL_TERM_WEEKS, Math.max(1, Number(pregnancy?.current_week) || 1));
}

/** The whole weeks that have passed, 40 at most. */
export function weeksPassed(pregnancy: Pregnancy | null): number {
  return Math.min(FULL_TERM_WEEKS, Number(pregnancy?.approximate_age_of_pregnancy?.weeks) || 0);
}

/** It has ended by now, and nobody has told the app how. Then nothing speaks of a birth to come. */
export const isLongOverdue = (pregnancy: Pregnancy | null): boolean =>
  Number(pregnancy?.approximate_age_of_pregnancy?.weeks) >= LONGEST_WEEKS;

/** The time until the due date; nothing once that has come. */
export function timeLeft(pregnancy: Pregnancy): { weeks: number; days: number } | undefined {
  const daysBeyond = Number(pregnancy.approximate_age_of_pregnancy?.days) || 0;
  const days = (FULL_TERM_WEEKS - weeksPassed(pregnancy)) * DAYS_OF_WEEK - daysBeyond;
  return days > 0 ? { weeks: Math.floor(days / DAYS_OF_WEEK), days: days % DAYS_OF_WEEK } : undefined;
}
