import { dayOf, today } from '#/core/utils/days';

/** Of who may have an account. */
export const LEAST_AGE = 16;
/** A little more than a pregnancy lasts. */
const MOST_DAYS = 329;

/** Whether somebody born on this day ("2001-03-09") may have an account. */
export function isOldEnough(birthDate: string): boolean {
  return today().diff(dayOf(birthDate), 'year') >= LEAST_AGE;
}

/** Whether a running pregnancy can have begun with this day. */
export function isRecentPeriod(firstDay: string): boolean {
  const days = today().diff(dayOf(firstDay), 'day');
  return days >= 0 && days <= MOST_DAYS;
}
