import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { turnedDate, turnedTo } from '#/ui/fields/dateParts';
import { asOf, canRunSince, possibleDueDays, timeLeft } from './weeks';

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
  ['2026-02-16', true],
  ['2026-02-17', false],
  ['2025-04-14', true],
  ['2025-04-13', false],
])('on 9 March 2026 a pregnancy since %s can run: %s', (date, expected) => {
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 0, 30) });
  expect(canRunSince(date)).toBe(expected);
});

test('in December "28 July" is a due date of next year', () => {
  const { first, last } = possibleDueDays('2026-12-20');
  const limits = { minimumDate: dateOfDay(first), maximumDate: dateOfDay(last) };
  const turned = { ...turnedTo(new Date(2026, 11, 20, 12)), day: 28, month: 6 };
  expect(isoDay(turnedDate(turned, limits))).toBe('2027-07-28');
});
