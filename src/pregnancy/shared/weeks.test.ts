import { timeLeft } from './weeks';

test.each([
  [10, 0, { weeks: 30, days: 0 }],
  [10, 3, { weeks: 29, days: 4 }],
  [39, 6, { weeks: 0, days: 1 }],
  [40, 0, undefined],
  [41, 2, undefined],
])('after %i weeks and %i days there is left: %j', (weeks, days, left) => {
  expect(timeLeft({ approximate_age_of_pregnancy: { weeks, days, months: 0 } })).toEqual(left);
});
