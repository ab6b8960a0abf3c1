import { plainAlef } from './plainAlef';

/**
 * Whether a name holds what was typed. People leave out vowel marks and hamzas, write "ه" for "ة" and "ى" for "ي", and
 * mean the same name.
 */
export const matchesTyped = (name: string | null | undefined, typed: string): boolean =>
  plainLetters(name ?? '').includes(plainLetters(typed).trim());

export const beginsWith = (name: string, typed: string): boolean =>
  plainLetters(name).startsWith(plainLetters(typed).trim());

/** Whether two names are one, written with more or less care. */
export const isSameName = (one: string | null | undefined, other: string | null | undefined): boolean =>
  plainLetters(one ?? '').trim() === plainLetters(other ?? '').trim();

const plainLetters = (text: string): string =>
  plainAlef(text)
    .toLowerCase()
    .replace(/[\u064b-\u0652\u0640]/g, '')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه');
