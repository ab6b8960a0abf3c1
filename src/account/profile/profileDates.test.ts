/*
 * Tests the age limit to the day, with the clock fixed at half past midnight on 9 March 2026: born
 * 2010-03-09 is sixteen, a day later is not.
 */
import { isOldEnough, isRecentPeriod } from './profileDates';

beforeEach(() => {
  // Months count from zero, so 2 is March.
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 0, 30) });
});

test.each([
  ['2010-03-09', true],
  ['2010-03-10', false],
  ['1950-01-01', true],
])('born on %s: old enough is %s', (date, expected) => {
  expect(isOldEnough(date)).toBe(expected);
});

test.each([
  ['2026-03-09', true],
  ['2026-03-10', false],
  ['2025-04-14', true],
  ['2025-04-13', false],
])('last period from %s: recent is %s', (date, expected) => {
  expect(isRecentPeriod(date)).toBe(expected);
});
