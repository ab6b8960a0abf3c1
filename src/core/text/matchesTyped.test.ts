/*
 * Checks the loose comparison of names, in Arabic and Latin letters, with vowel marks, hamzas and
 * endings left out or written otherwise.
 */
import { isSameName, matchesTyped } from './matchesTyped';

test.each([
  ['أطفال', 'اطفال', true],
  ['نسائية وتوليد', 'نسائيه ', true],
  ['طب نفسي', 'طِبّ نَفْسِى', true],
  ['عمّان', 'عمان', true],
  ['Cardiology', 'CARD', true],
  ['أمراض القلب', 'اطفال', false],
  [null, 'قلب', false],
  [null, '', true],
])('%s is found by "%s": %s', (name, typed, isFound) => {
  expect(matchesTyped(name, typed)).toBe(isFound);
});

// Whole names are compared, so a shared beginning isn't enough.
test.each([
  ['عمّان', 'عمان', true],
  [' جده', 'جدة', true],
  ['عمان', 'عمان الشرقية', false],
])('%s and %s are one name: %s', (one, other, isSame) => {
  expect(isSameName(one, other)).toBe(isSame);
});
