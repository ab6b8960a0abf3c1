import { loginNumber } from '#/account/phone/phoneNumber';
import { leftToRight } from '#/ui/text/leftToRight';

/** In full: a digit that was mistyped is found nowhere else, and the code goes to somebody else. */
export const shownPhone = (phone?: string | null): string =>
  phone ? leftToRight(phone.replace(' ', '')) : '';

/** One number can be written with and without "+" and blanks. */
export const isSamePhone = (one?: string | null, other?: string | null): boolean =>
  loginNumber(one ?? '') === loginNumber(other ?? '');
