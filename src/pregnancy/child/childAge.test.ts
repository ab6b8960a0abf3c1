import { ageInDays, ageTag, isUnderSeven, usualGrowth } from './childAge';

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

test.each([
  ['female', '2026-06-15', { height: '49.2', weight: '3.3' }],
  ['female', '2026-03-15', { height: '59.9', weight: '6.0' }],
  ['female', '2024-06-16', { height: '85.1', weight: '11.7' }],
  ['female', '2023-12-16', { height: '85.5', weight: '12.0' }],
  ['female', '2023-12-15', { height: '94', weight: '14.2' }],
  ['male', '2016-06-15', { height: '138.4', weight: '32' }],
  ['male', '2007-12-15', undefined],
  ['male', '2026-06-20', undefined],
  [undefined, '2026-03-15', undefined],
])('the usual growth of a %s child born on %s', (gender, date_of_birth, growth) => {
  expect(usualGrowth({ gender, date_of_birth })).toEqual(growth);
});

test('a baby of 0 years is under seven, as a number or a text; a child of unknown age is not', () => {
  expect([0, '0', 6, '7', '', undefined].filter((age) => isUnderSeven({ age }))).toEqual([0, '0', 6]);
});
