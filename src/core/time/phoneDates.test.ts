/*
 * Checks months, ages and server moments as reckoned under `reckonLikeAPhone`, which each test
 * calls with its zone before any date is made.
 */
import { reckonLikeAPhone } from '../../../phone/rig/dates';
import { calculateAge } from './dates';
import { dayOf } from './days';
import { localMoment, momentOf, serverDay } from './moments';

beforeAll(() => jest.useFakeTimers({ now: Date.UTC(2026, 6, 20, 9) }));

// The clock stands at 20 July 2026, so a birthday on 21 July has yet to come: 56, not 57.
test.each([
  ['1958-07-15', 31, 68],
  ['1969-07-21', 31, 56],
  ['1960-02-25', 29, 66],
])('on an Egyptian phone the month of %s has %i days, and who was born then is %i', (birth, days, age) => {
  reckonLikeAPhone(globalThis, 'Africa/Cairo');
  expect(dayOf(birth).daysInMonth()).toBe(days);
  expect(dayOf(new Date()).diff(dayOf(birth), 'year')).toBe(age);
});

test('who was born in a year without summer time is a year older on the birthday itself', () => {
  reckonLikeAPhone(globalThis, 'Africa/Cairo');
  // 21 July 2026 is tomorrow: minus one day from 1970 falls in 1969, and the difference without
  // its sign is 1.
  expect(['2012-07-20', '2012-07-21', '2026-07-21', 'null'].map(calculateAge)).toEqual([
    14,
    13,
    1,
    Number.NaN,
  ]);
});

// The two moments of 27 October 2022 lie on either side of `SUMMER_STAYED`, 22:00 UTC. Both must
// come out at UTC+3.
test.each([
  ['Asia/Amman', '2022-07-12 20:30:00', '2022-07-12 23:30'],
  ['Asia/Damascus', '2019-01-12 21:30:00', '2019-01-12 23:30'],
  ['Asia/Amman', '2022-10-27 21:59:00', '2022-10-28 00:59'],
  ['Asia/Amman', '2022-10-27 22:30:00', '2022-10-28 01:30'],
  ['Asia/Amman', '2024-01-12 20:30:00', '2024-01-12 23:30'],
  ['Asia/Riyadh', '2019-07-12 20:30:00', '2019-07-12 23:30'],
  ['Asia/Dubai', '2019-07-12 19:30:00', '2019-07-12 23:30'],
  ['Africa/Cairo', '2014-08-12 20:30:00', '2014-08-12 23:30'],
])('on a phone in %s, %s at the servers was %s', (zone, sent, shown) => {
  reckonLikeAPhone(globalThis, zone);
  const moment = localMoment(momentOf(sent));
  expect(moment.format('YYYY-MM-DD HH:mm')).toBe(shown);
  expect(dayOf(moment).format('YYYY-MM-DD')).toBe(shown.slice(0, 10));
  // Taking an hour off the offset may change only the clock shown, not the moment itself.
  expect(moment.valueOf()).toBe(Date.parse(`${sent.replace(' ', 'T')}Z`));
  expect(serverDay(momentOf(sent))).toBe(sent.slice(0, 10));
});
