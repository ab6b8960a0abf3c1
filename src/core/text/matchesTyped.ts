import { plainAlef } from './plainAlef';

/**
 * Whether a name holds what was typed. People leave out vowel marks and hamzas, write "ه" for "ة" and "ى" for "ي", and
 * mean the same name.
 */
export const matchesTyped = (name: string | null | undefined, typed: string): boolean =>
  plainLetters(name ?? '').includes(plainLetters(typed).trim());

/** Whether two names are one, written with more or less care. */
export const isSameName = (one: string | null | undefined, other: string | null | undefined): boolean =>
  plainLetters(one ?? '').trim() === plainLetters(other ?? '').trim();

/** Whether a name begins with these whole words. */
export const beginsWith = (name: string | null | undefined, words: string): boolean =>
  `${plainLetters(name ?? '').trim()} `.startsWith(`${plainLetters(words).trim()} `);

/** Whether two names are one, of which either may be only the beginning: "يوسف" and "يوسف حداد". */
export const mayBeSameName = (one: string, other: string): boolean =>
  beginsWith(one, other) || beginsWith(other, one);

/**
 * Whether two foreign names sound alike. Their vowels and doubled letters are written as one likes, and their g as in each
 * country: "متفورمين" and "ميتفورمين". Enough to ask, and never to take one for the other.
 */
export const soundsAlike = (one: string, other: string): boolean => {
  const [consonants, others] = [one, other].map((name) =>
    plainLetters(name)
      .replace(/(\p{L})\1/gu, '$1')
      // The letter of "Vitamin A" stays.
      .replace(/\B[اويaeiouy]|[اويaeiouy]\B|\s/g, '')
      .replace(/[جقكگ]/g, 'غ'),
  );
  return consonants === others && Number(consonants?.length) > 2;
};

const plainLetters = (text: string): string =>
  plainAlef(text)
    .toLowerCase()
    .replace(/[\u064b-\u0652\u0640]/g, '')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه');
