import { t } from '#/core/text/translate';

/** Servers name the genders by number, by an English word or by an Arabic one. */
export function getGenderKey(gender: unknown): 'male' | 'female' {
  const text = typeof gender === 'number' ? String(gender) : gender;
  if (typeof text !== 'string') return 'female';
  return Number(text) === 0 || text === 'male' || text === 'ذكر' ? 'male' : 'female';
}

export function getGender(gender: unknown): string {
  return t(getGenderKey(gender));
}

/** "عبد" is only half a name: two brothers may be عبد الله and عبد الرحمن. */
export const givenName = (name: string | null | undefined): string | undefined =>
  /^(?:(?:عبد|abd(?:[aeu]l)?)\s+)?\S+/i.exec(name?.trim() ?? '')?.[0];

/** The service's own pictures, for people who have given none, are named for the genders. */
export function isStockPicture(address: string | null | undefined): boolean {
  return Boolean(address?.includes('male'));
}
