import { leftToRight } from '#/ui/text/leftToRight';

const SHOWN_AT_START = 3;
const SHOWN_AT_END = 2;

/** Enough of a number to know it by: "962*******01". */
export function maskPhoneNumber(phone?: string | null): string {
  if (!phone) return '';
  const hidden = Math.max(0, phone.length - SHOWN_AT_START - SHOWN_AT_END);
  const end = phone.slice(SHOWN_AT_START + hidden);
  return leftToRight(phone.slice(0, SHOWN_AT_START) + '*'.repeat(hidden) + end);
}

/** One number can be written with and without "+" and blanks. */
export function isSamePhone(one?: string | null, other?: string | null): boolean {
  return digitsOf(one) === digitsOf(other);
}

const digitsOf = (phone?: string | null): string => (phone ?? '').replace(/\D/g, '');
