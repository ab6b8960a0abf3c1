import { loginNumber } from '#/account/phone/phoneNumber';
import { countryOfNumber } from '#/core/countries/countries';
import { leftToRight } from '#/ui/text/leftToRight';

const NO_BREAK = '\u00A0';

/**
 * In full: a digit that was mistyped is found nowhere else, and the code goes to somebody else. In groups, since a voice
 * would read billions.
 */
export function shownPhone(phone?: string | null): string {
  if (!phone) return '';
  const number = phone.replace(/\s/g, '');
  const code = countryOfNumber(number)?.country_code;
  const parts = code ? number.replace(code, code + NO_BREAK) : number;
  return leftToRight(parts.replace(/\d{3}(?=\d{2})/g, `$&${NO_BREAK}`));
}

/** One number can be written with and without "+" and blanks. */
export const isSamePhone = (one?: string | null, other?: string | null): boolean =>
  loginNumber(one ?? '') === loginNumber(other ?? '');
