/*
 * Checks that `dayOf` gives noon of the day named; "2024-02-30" runs over to 1 March, fails the
 * comparison and is invalid.
 */
import { dayOf } from './days';

test.each([
  ['2024-05-13', '2024-05-13 12:00'],
  ['1952-9-8 00:00:00', '1952-09-08 12:00'],
  [new Date(2024, 4, 13, 23, 59), '2024-05-13 12:00'],
  ['2024-02-30', 'Invalid Date'],
  ['0000-00-00', 'Invalid Date'],
  ['13-05-2024', 'Invalid Date'],
  ['null', 'Invalid Date'],
  [undefined, 'Invalid Date'],
])('the day of %s is reckoned at %s', (date, noon) => {
  expect(dayOf(date).format('YYYY-MM-DD HH:mm')).toBe(noon);
});
