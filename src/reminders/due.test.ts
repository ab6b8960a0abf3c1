import dayjs from 'dayjs';

import { lookAt } from './due';

const now = dayjs('2026-03-05T18:00');
const alarm = (reminderId: number, time: string) => {
  const at = dayjs(time);
  return { key: `${reminderId} ${time}`, reminderId, name: 'Drug', day: at.format('YYYY-MM-DD'), at };
};
// As they come: one reminder after the other.
const [night, morning, evening] = ['2026-03-04T23:00', '2026-03-05T09:00', '2026-03-05T21:00'].map((time) =>
  alarm(1, time),
);
const [afternoon, supper] = ['2026-03-05T17:00', '2026-03-05T20:00'].map((time) => alarm(2, time));
const alarms = [night, morning, evening, afternoon, supper].flatMap((one) => one ?? []);

test.each([
  ['the latest dose is asked about', undefined, [], afternoon],
  ['a notice of this morning asks about its own dose all day', '1', [], morning],
  ['that of last night is no matter for a notice of today', '1', [morning], afternoon],
  ['the next to come is that of the other medicine', undefined, [afternoon], supper],
])('%s', (_, noticedId, answered, shown) => {
  const answers = Object.fromEntries(answered.map((one) => [one?.key, { at: Number(one?.at) }]));
  expect(lookAt(alarms, { now, hours: 4, answers, noticedId }).shown).toBe(shown);
});
