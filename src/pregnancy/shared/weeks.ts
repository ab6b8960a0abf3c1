import type { Pregnancy } from '#/core/records/pregnancy';

export const FULL_TERM_WEEKS = 40;
const DAYS_OF_WEEK = 7;

/** The week that the mother is in, from 1 to 40. One who is overdue stays in the last. */
export function currentWeek(pregnancy: Pregnancy | null): number {
  return Math.min(FULL_TERM_WEEKS, Math.max(1, Number(pregnancy?.current_week) || 1));
}

/** The whole weeks that have passed, 40 at most. */
export function weeksPassed(pregnancy: Pregnancy | null): number {
  return Math.min(FULL_TERM_WEEKS, Number(pregnancy?.approximate_age_of_pregnancy?.weeks) || 0);
}

/** The time until the due date; nothing once that has come. */
export function timeLeft(pregnancy: Pregnancy): { weeks: number; days: number } | undefined {
  const daysBeyond = Number(pregnancy.approximate_age_of_pregnancy?.days) || 0;
  const days = (FULL_TERM_WEEKS - weeksPassed(pregnancy)) * DAYS_OF_WEEK - daysBeyond;
  return days > 0 ? { weeks: Math.floor(days / DAYS_OF_WEEK), days: days % DAYS_OF_WEEK } : undefined;
}
