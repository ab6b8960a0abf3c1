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

/** The g of a foreign name is another letter in each country, and many write its th, its z or its last a as they say it. */
const asHeard = (name: string): string =>
  plainLetters(name)
    .replace(/[جقكگ]/g, 'غ')
    .replace(/ه(?!\p{L})/gu, 'ا')
    .replace(/(?<=\p{L})ز/gu, 'س')
    .replace(/(?<=\p{L})z/gu, 's')
    .replace(/th/g, 't')
    .replace(/ph/g, 'f')
    .replace(/(\p{L})\1/gu, '$1');

/** Their vowels and doubled letters are written as one likes: "متفورمين" and "ميتفورمين". The letter of "Vitamin A" stays. */
const consonantsOf = (name: string, th = 'ت'): string =>
  asHeard(name)
    .replace(/ث/g, th)
    .replace(/\B[اويaeiouy]|[اويaeiouy]\B|\s/g, '');

/** Whether two foreign names sound alike. Enough to ask, and never to take one for the other. */
export const soundsAlike = (one: string, other: string): boolean =>
  isSameName(one, other) ||
  ['ت', 'س'].some((th) => {
    const [consonants, others] = [one, other].map((name) => consonantsOf(name, th));
    return consonants === others && Number(consonants?.length) > 2;
  });

/** Whether two foreign names are one, where vowels were only left out: "كلافيكس" is "كلافكس", and "كلافوكس" is another. */
export function isSpeltAlike(one: string, other: string): boolean {
  const [vowels = [], others = []] = [one, other].map((name) =>
    asHeard(name)
      .replace(/[ey]+/g, 'i')
      .replace(/u/g, 'o')
      .split(/\s*[^اويaio\s]\s*/),
  );
  return (
    soundsAlike(one, other) &&
    vowels.every((some, place) => some.includes(others[place] ?? '') || others[place]?.includes(some))
  );
}

/** Finds any of these foreign names in a text, however it is spelt, also in two words: "ابرة لنتوس", "مكس تارد". */
export function finderOf(names: string[]): (text: string) => boolean {
  const known = names.map((name) => ({ name, consonants: consonantsOf(name) }));
  const isKnown = (typed: string) => {
    const typedConsonants = consonantsOf(typed);
    return known.some(({ name, consonants }) => consonants === typedConsonants && isSpeltAlike(name, typed));
  };
  return (text) =>
    text
      .split(/(?:^|[^\p{L}\p{M}]+)(?:ال(?=\p{L}{3}))?/u)
      .some((word, place, words) => isKnown(word) || isKnown(`${word}${words[place + 1] ?? ''}`));
}

/** Careful writers set them, and a word with them is another text: "تُخفَّض". */
export const withoutVowelMarks = (text?: string | null): string =>
  (text ?? '').replace(/[\u064b-\u0652\u0640]/g, '');

const plainLetters = (text: string): string =>
  withoutVowelMarks(plainAlef(text))
    .toLowerCase()
    .replace(/ڤ/g, 'ف')
    .replace(/پ/g, 'ب')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه');
