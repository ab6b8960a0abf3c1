/*
 * Checks that a server's UTC time is shown on the local clock while `serverDay` keeps the server's
 * day. The expected hours need the tests to run in Amman's zone.
 */
import type { Moment } from '#/core/records/moments';
import { localMoment, momentOf, serverDay } from './moments';

// Amman has kept summer time all year since October 2022.
test.each([
  ['2024-05-12 22:30:00', '2024-05-13 01:30'],
  ['2024-01-12 22:30:00', '2024-01-13 01:30'],
  ['2019-01-12 22:30:00', '2019-01-13 00:30'],
  ['2024-05-12T22:30:00.000Z', '2024-05-13 01:30'],
])('%s at the servers is %s in Amman, and the day before for them', (sent, shown) => {
  const moment = sent as unknown as Moment;
  expect(localMoment(moment).format('YYYY-MM-DD HH:mm')).toBe(shown);
  expect(serverDay(moment)).toBe(sent.slice(0, 10));
});

// `momentOf('soon')` yields the text "Invalid Date", which is no date when read back.
test.each([undefined, null, momentOf('soon')])('%s is no moment', (moment) => {
  expect([localMoment(moment).isValid(), serverDay(moment)]).toEqual([false, '']);
});
