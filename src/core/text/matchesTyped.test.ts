import { isSameName, isSpeltAlike, matchesTyped, soundsAlike } from './matchesTyped';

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
  ['ڤولتارين', 'فولتارين', true],
  ['پنادول', 'بنادول', true],
  ['عمان', 'عمان الشرقية', false],
])('%s and %s are one name: %s', (one, other, isSame) => {
  expect(isSameName(one, other)).toBe(isSame);
});

test.each([
  ['متفورمين', 'ميتفورمين', true, true],
  ['املودبين', 'أملوديبين', true, true],
  ['Amlodepin', 'Amlodipine', true, true],
  ['Amoxicilin', 'Amoxicillin', true, true],
  ['يوثيروكس', 'يوتيروكس', true, true],
  ['أزيثرومايسين', 'ازيسرومايسين', true, true],
  ['لاسيكس', 'لازكس', true, true],
  ['Glucophage', 'Glucofage', true, true],
  ['كلافيكس', 'كلافكس', true, true],
  ['كلافيكس', 'كلافوكس', true, false],
  ['دافلون', 'ديفلان', true, false],
  ['Vitamin A', 'Vitamin E', false, false],
  ['فيتامين د', 'فيتامين ب', false, false],
  ['Metoprolol', 'Metformin', false, false],
])('%s sounds like %s: %s, and is the same name: %s', (one, other, isAlike, isOne) => {
  expect([soundsAlike(one, other), isSpeltAlike(one, other)]).toEqual([isAlike, isOne]);
});
