import type { Moment } from '#/core/records/moments';
import { learnServerTime } from '#/core/session/serverClock';
import { dayOf } from './days';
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

test.each([undefined, null, momentOf('soon')])('%s is no moment', (moment) => {
  expect([localMoment(moment).isValid(), serverDay(moment)]).toEqual([false, '']);
});

test.each([
  [0.1, '2026-07-12 22:00'],
  [1, '2026-07-12 23:00'],
  [4, '2026-07-13 02:00'],
  [-3, '2026-07-12 19:00'],
  // Its owner is told to set it right.
  [25, '2026-07-12 22:00'],
])('a phone whose clock was set %d hours ahead by hand shows %s when the doctor comes', (hours, shown) => {
  learnServerTime(Date.now() - hours * 3_600_000);
  const moment = localMoment(momentOf('2026-07-12 19:00:00'));
  expect(moment.format('YYYY-MM-DD HH:mm')).toBe(shown);
  expect(moment.valueOf()).toBe(Date.UTC(2026, 6, 12, 19));
  expect(dayOf(moment).valueOf()).toBe(dayOf(shown).valueOf());
  expect(serverDay(momentOf('2026-07-12 19:00:00'))).toBe('2026-07-12');
});
