import { leftToRight } from '#/ui/text/leftToRight';

/** In full: a digit that was mistyped is found nowhere else, and the code goes to somebody else. */
export const shownPhone = (phone?: string | null): string =>
  phone ? leftToRight(phone.replace(' ', '')) : '';

/** One number can be written with and without "+" and blanks. */
export function isSamePhone(one?: string | null, other?: string | null): boolean {
  return digitsOf(one) === digitsOf(other);
}

const digitsOf = (phone?: string | null): string => (phone ?? '').replace(/\D/g, '');
