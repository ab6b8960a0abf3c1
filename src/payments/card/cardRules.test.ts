import { brandOf, CARD_NUMBER, hasExpired } from './cardRules';

test.each([
  ['4', undefined, undefined, 'VISA'],
  ['٥٥', 'VISA', undefined, 'MASTER'],
  ['3', 'VISA', undefined, 'VISA'],
  ['', 'VISA', undefined, undefined],
  ['4464 0', undefined, ['446404'], 'VISA'],
  ['4464 04', 'VISA', [446404], 'MADA'],
] as const)('%j after %s, with the prefixes %j, is %s', (typed, last, prefixes, brand) => {
  expect(brandOf(typed, last, prefixes)).toBe(brand);
});

test.each([
  ['4242424242424242', true],
  ['4242-4242-4242-4242', true],
  ['42424 2424 2424 242', true],
  ['4242 4242 4242 424x', false],
  ['4242 4242 4242 424', false],
])('%s is a whole number: %s', (typed, isWhole) => {
  expect(CARD_NUMBER.test(typed)).toBe(isWhole);
});

test.each([
  ['2030', '06', true],
  ['2030', '07', false],
  ['2031', '01', false],
  ['2029', '12', true],
  ['31', '1', false],
  ['29', '12', true],
])('in July 2030 a card of %s/%s has expired: %s', (year, month, isOver) => {
  expect(hasExpired({ year, month }, new Date(2030, 6, 31))).toBe(isOver);
});
