import { isSameName, matchesTyped, soundsAlike } from './matchesTyped';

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

test.each([
  ['عمّان', 'عمان', true],
  [' جده', 'جدة', true],
  ['عمان', 'عمان الشرقية', false],
])('%s and %s are one name: %s', (one, other, isSame) => {
  expect(isSameName(one, other)).toBe(isSame);
});

test.each([
  ['متفورمين', 'ميتفورمين', true],
  ['املودبين', 'أملوديبين', true],
  ['Amlodepin', 'Amlodipine', true],
  ['Amoxicilin', 'Amoxicillin', true],
  ['Vitamin A', 'Vitamin E', false],
  ['فيتامين د', 'فيتامين ب', false],
  ['Metoprolol', 'Metformin', false],
])('%s sounds like %s: %s', (one, other, isAlike) => {
  expect(soundsAlike(one, other)).toBe(isAlike);
});
