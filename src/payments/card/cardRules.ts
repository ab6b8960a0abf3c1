import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { arabicNum } from '#/core/utils/numbers';

/** A card as it was typed. */
export type CardData = { cardNumber: string; month: string; year: string; cvv: string; holder?: string };

export type Brand = 'VISA' | 'MASTER' | 'MADA';

export type Expiry = { year: string; month: string };

const PREFIX_LENGTH = 6;
const YEARS_AHEAD = 20;

/** Sixteen digits. After a correction in the middle, the typed blanks stand elsewhere than those that are shown. */
export const CARD_NUMBER = /^[ -]*(\d[ -]*){16}$/;

export const digitsOf = (typed: string): string => arabicNum(typed).replace(/[\s-]/g, '');

const LONGEST = 16;

/** As it is typed on the short form, which many fill in from elsewhere, blanks and all. */
export const withoutBlanks = (typed: string): string => typed.replace(/[\s-]/g, '').slice(0, LONGEST);

export const inGroups = (typed: string): string => typed.replace(/[\s-]/g, '').replace(/.{4}(?=.)/g, '$& ');

/** Only the lengths are looked at: whether a card exists is for the processor to say. */
export const isFilledIn = ({ cardNumber, month, year, cvv }: CardData): boolean =>
  cardNumber.length >= 11 && month !== '' && year !== '' && cvv.length >= 2;

/** The first digits of the cards that a plan's own scheme takes; nothing for the other plans. */
export const madaPrefixesOf = (plan?: PlanPaymentOption) =>
  plan?.customType?.name === 'mada' ? plan.customType.prefixes : undefined;

/** The brand to show while a number is typed. One that can't be told leaves the last. */
export function brandOf(typed: string, last?: Brand, madaPrefixes?: unknown): Brand | undefined {
  const digits = digitsOf(typed);
  if (digits === '') return undefined;
  const prefix = digits.slice(0, PREFIX_LENGTH);
  if (prefix.length === PREFIX_LENGTH && JSON.stringify(madaPrefixes ?? '').includes(prefix)) return 'MADA';
  if (digits.startsWith('4')) return 'VISA';
  return digits.startsWith('5') ? 'MASTER' : last;
}

export const MONTHS = Array.from({ length: 12 }, (_, index) => String(index + 1).padStart(2, '0'));

export const yearsFrom = (today: Date): string[] =>
  Array.from({ length: YEARS_AHEAD }, (_, index) => String(today.getFullYear() + index));

/** A card is good until the end of its month. Some have a year of two digits. */
export function hasExpired({ year, month }: Expiry, today: Date): boolean {
  const lastMonth = (Number.parseInt(year.slice(-2), 10) + 2000) * 12 + Number(month) - 1;
  return lastMonth < today.getFullYear() * 12 + today.getMonth();
}
