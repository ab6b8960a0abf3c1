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

/** "عبد" is only half a name: two brothers may be عبد الله and عبد الرحمن. So are "أم" and the "نور" of نور الدين. */
const WHOLE_NAME =
  /^(?:(?:عبد|[أا]بو|[أا]م|abd(?:[aeu]l)?|abu|umm?)\s+)?\S+(?:\s+(?:الدين|الله|الإسلام|الاسلام|[aeu][ld][ -]?d[ei]+n)(?=\s|$))?/i;

export const givenName = (name: string | null | undefined): string | undefined =>
  WHOLE_NAME.exec(name?.trim() ?? '')?.[0];

/** The first two names of a person, each of them whole. */
export function nameParts(name: string): { first_name: string; last_name: string } {
  const first_name = givenName(name) ?? '';
  return { first_name, last_name: givenName(name.trim().slice(first_name.length)) ?? '' };
}

/** The service's own pictures, for people who have given none, are named for the genders. */
export function isStockPicture(address: string | null | undefined): boolean {
  return Boolean(address?.includes('male'));
}
