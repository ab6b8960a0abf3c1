import dayjs from 'dayjs';

import { dosesOf, lastDoseOf } from './doses';

beforeEach(() => void jest.useFakeTimers({ now: new Date(2027, 0, 2, 21) }));

const hours = (...times: string[]) => times.map((time) => ({ time }));

test.each([
  ['daily', '2026-12-31', ['31 08', '31 20', '01 08', '01 20', '02 08']],
  // The server may still name a day that is over, or the next one already.
  ['every other day', '2026-12-27', ['31 08', '31 20', '02 08']],
  ['every other day', '2027-01-04', ['31 08', '31 20', '02 08']],
  ['weekly', '2027-01-08', ['01 08', '01 20']],
  ['monthly', '2027-01-01', ['01 08', '01 20']],
  ['monthly', '2027-02-01', []],
])('%s, with %s among its days, over the turn of the year', (frequency, nextDay, expected) => {
  const course = { doses: hours('20:30:00', '8'), frequency, nextDay, lastDay: '2027-01-02' };
  const doses = dosesOf(course, dayjs('2026-12-30T20:31'), dayjs('2027-01-02T20:30'));
  expect(doses.map(({ at }) => at.format('DD HH'))).toEqual(expected);
});

// From 22:40 on the 4th.
test.each([
  ['Once daily', ['9'], 3, '2026-03-07'],
  ['Once daily', ['23'], 3, '2026-03-06'],
  ['Two times daily', ['8', '20'], 5, '2026-03-09'],
  // The first rings at midnight's other side, the tenth at 23:00.
  ['Two times daily', ['11', '23'], 5, '2026-03-09'],
  ['Once daily', ['0:00'], 1, '2026-03-05'],
  ['every other day', ['9'], 7, '2026-03-12'],
  ['weekly', ['23'], 28, '2026-03-25'],
  ['monthly', ['23'], 90, '2026-06-01'],
  ['Once daily', [''], 3, '2026-03-06'],
])('%s at %j for %i days ends on %s', (frequency, times, days, lastDay) => {
  const now = dayjs('2026-03-04T22:40');
  jest.setSystemTime(now.toDate());
  expect(lastDoseOf({ doses: hours(...times), frequency }, now, days).day).toBe(lastDay);
});
