import { dayOf, today } from '#/core/utils/days';

/** Of who may have an account. */
export const LEAST_AGE = 16;

/** Whether somebody born on this day ("2001-03-09") may have an account. */
export function isOldEnough(birthDate: string): boolean {
  return today().diff(dayOf(birthDate), 'year') >= LEAST_AGE;
}
