import { asOf, canRunSince, timeLeft } from './weeks';

test.each([
  ['2026-01-01', { weeks: 0, months: 1, days: 0 }],
  ['2026-06-17', { weeks: 23, months: 6, days: 6 }],
  ['2026-06-18', { weeks: 24, months: 6, days: 0 }],
  ['2026-10-20', { weeks: 41, months: 9, days: 5 }],
])('on %s a pregnancy since New Year has come to %j', (day, age) => {
  const read = { id: 4, current_week: 3, date_of_last_period_first_day: '2026-01-01' };
  expect(asOf(day, read)).toEqual({ ...read, current_week: age.weeks, approximate_age_of_pregnancy: age });
});

test.each([
  [10, 0, { weeks: 30, days: 0 }],
  [10, 3, { weeks: 29, days: 4 }],
  [39, 6, { weeks: 0, days: 1 }],
  [40, 0, undefined],
  [41, 2, undefined],
])('after %i weeks and %i days there is left: %j', (weeks, days, left) => {
  expect(timeLeft({ approximate_age_of_pregnancy: { weeks, days, months: 0 } })).toEqual(left);
});

test.each([
  ['2026-03-09', true],
  ['2026-03-10', false],
  ['2025-04-14', true],
  ['2025-04-13', false],
])('on 9 March 2026 a pregnancy since %s can run: %s', (date, expected) => {
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 0, 30) });
  expect(canRunSince(date)).toBe(expected);
});
