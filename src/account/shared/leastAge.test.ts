import { isOldEnough } from './leastAge';

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 0, 30) });
});

test.each([
  ['2010-03-09', true],
  ['2010-03-10', false],
  ['1950-01-01', true],
])('born on %s: old enough is %s', (date, expected) => {
  expect(isOldEnough(date)).toBe(expected);
});
