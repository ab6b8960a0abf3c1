/*
 * Checks the age in days, the tags and the limit of seven years at a fixed time just after
 * midnight, when counting from the moment instead of the day would make the birth five days ahead
 * -4.
 */
import { ageInDays, ageTag, isUnderSeven } from './childAge';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 15, 0, 30) }));

test.each([
  ['2026-06-15', 0],
  ['2026-06-14', 1],
  ['2025-06-15', 365],
  ['2026-06-20', -5],
  [undefined, 0],
  ['unknown', Number.NaN],
])('half an hour after midnight, a child born on %s is %d days old', (date_of_birth, days) => {
  expect(ageInDays({ date_of_birth })).toBe(days);
});

// 359 days leave 29 after 11 months, and 29 / 7 rounds to 4 weeks. 710 days leave 345 after a
// year, and 345 / 30 = 11.5 rounds to 12 months.
test.each([
  [-3, 'child0m0w'],
  [45, 'child1m2w'],
  [359, 'child11m4w'],
  [360, 'child12m0w'],
  [400, 'child1y1m'],
  [710, 'child1y12m'],
  [1824, 'child4y12m'],
  [1825, 'childage5'],
])('%d days are tagged %s', (days, tag) => {
  expect(ageTag(days)).toBe(tag);
});

// An empty text and undefined both parse to NaN, which is not less than 7.
test('a baby of 0 years is under seven, as a number or a text; a child of unknown age is not', () => {
  expect([0, '0', 6, '7', '', undefined].filter((age) => isUnderSeven({ age }))).toEqual([0, '0', 6]);
});
