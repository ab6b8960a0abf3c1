import { dayOf, today } from '#/core/time/days';

/** Of who may have an account. */
const LEAST_AGE = 16;

/** For the birth date of a member: who asks or books for a child may enter the child's, which doctors would go by. */
export const latestBirth = (): Date => today().subtract(LEAST_AGE, 'year').toDate();

/** Whether somebody born on this day ("2001-03-09") may have an account. */
export function isOldEnough(birthDate: string): boolean {
  return today().diff(dayOf(birthDate), 'year') >= LEAST_AGE;
}
