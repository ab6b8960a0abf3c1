import dayjs from 'dayjs';

import { keepAnswer } from './answers';
import { lookAt, openOf, whenOf } from './due';

const now = dayjs('2026-03-05T18:00');
const alarm = (reminderId: number, time: string) => {
  const at = dayjs(time);
  return { key: `${reminderId} ${time}`, reminderId, name: 'Drug', at };
};
// As they come: one reminder after the other.
const [night, morning, evening] = ['2026-03-04T23:00', '2026-03-05T09:00', '2026-03-05T21:00'].map((time) =>
  alarm(1, time),
);
const [afternoon, supper] = ['2026-03-05T17:00', '2026-03-05T20:00'].map((time) => alarm(2, time));
const alarms = [night, morning, evening, afternoon, supper].flatMap((one) => one ?? []);

test.each([
  ['the latest dose is asked about', undefined, [], afternoon],
  ['a notice of this morning asks about its own dose all day', {}, [], morning],
  ['that of last night is no matter for a notice of today', {}, [morning], afternoon],
  ['a notice of last night asks about that one', { sentAt: Number(night?.at) }, [], night],
  ['the next to come is that of the other medicine', undefined, [afternoon], supper],
])('%s', (_, pressed, answered, shown) => {
  const answers = Object.fromEntries(
    answered.map((one) => [one?.key, { at: Number(one?.at), isDone: true }]),
  );
  const notice = pressed && { reminderId: '1', ...pressed };
  const asked = lookAt(alarms, { now, hours: 4, answers, notice }).shown;
  expect(asked.map(({ key }) => key)).toEqual([shown?.key]);
});

test.each([
  ['the first of them, until it is answered', [1, '09:00'], [2, '09:05'], '09:50', undefined, 1],
  ['it also once both are late', [1, '09:00'], [2, '09:05'], '10:02', undefined, 1],
  ['the other one, where its notice was pressed', [1, '09:00'], [2, '09:05'], '09:06', [2, '09:06'], 2],
  ['that of a notice, when another one rings', [1, '08:00'], [2, '14:01'], '14:02', [1, '14:00'], 1],
  ['the new one, long after a notice was pressed', [1, '08:00'], [2, '14:00'], '14:02', [1, '08:01'], 2],
  ['the new one, where the first was never answered', [1, '08:00'], [2, '09:00'], '09:00', undefined, 2],
  ['the later dose of the same alarm', [1, '09:00'], [1, '09:30'], '09:31', undefined, '09:30'],
] as const)('of two doses the page asks about %s', (_, one, other, time, pressed, asked) => {
  const at = (hour: string) => `2026-03-05T${hour}`;
  const doses = [one, other].map(([id, hour]) => alarm(id, at(hour)));
  const notice = pressed && { reminderId: pressed[0], pressedAt: dayjs(at(pressed[1])).valueOf() };
  const { shown } = lookAt(doses, { now: dayjs(at(time)), answers: {}, notice });
  expect(shown.map(({ reminderId, at }) => [reminderId, at.format('HH:mm')])).toEqual([
    expect.arrayContaining([asked]),
  ]);
});

test.each([
  ['one a day', ['2026-03-05T18:00', '2026-03-06T18:00'], '2026-03-06T05:30', true],
  ['one a day, when the next is nearer', ['2026-03-05T18:00', '2026-03-06T18:00'], '2026-03-06T06:30', false],
  ['two a day in alarms of their own', ['2026-03-05T08:00', '2026-03-05T20:00'], '2026-03-05T14:30', false],
  ['one a week', ['2026-03-05T18:00', '2026-03-12T18:00'], '2026-03-07T09:00', true],
])('a forgotten dose of %s is asked about until halfway to the next one', (_, times, time, isAsked) => {
  const doses = times.map((at, place) => alarm(place, at));
  const asked = lookAt(doses, { now: dayjs(time), answers: {} });
  expect([asked.isDue, asked.shown[0]?.key]).toEqual([isAsked, doses[isAsked ? 0 : 1]?.key]);
});

test('who tells a dose as taken early may mean the one before, until that is answered', () => {
  const [before, next] = ['2026-03-05T08:00', '2026-03-05T20:00'].map((time) => alarm(1, time));
  const former = (answers = {}) =>
    lookAt(
      [before, next].flatMap((one) => one ?? []),
      { now: dayjs('2026-03-05T15:00'), answers },
    ).former;
  const answers = { [String(before?.key)]: { at: Number(before?.at), isDone: true } };
  expect([former().map(({ key }) => key), former(answers)]).toEqual([[before?.key], []]);
});

test('for an hour a dose is due, and then only asked about: the meal of an insulin is over', () => {
  const at = (time: string) =>
    lookAt(alarms, { now: dayjs(`2026-03-05T${time}`), hours: 4, answers: {} }).isLate;
  expect([at('17:59'), at('18:01')]).toEqual([false, true]);
});

test.each([
  ['rings once more at its later hour', '16:00', '09:00', '17:00'],
  ['to an earlier hour is still asked about by the one at which it rang', '17:30', '16:30', '16:30'],
])('a dose that was moved %s', (_, moved, rang, asked) => {
  const hour = (time: string) => dayjs(`2026-03-05T${time}`).valueOf();
  const answers = { 2: { at: hour(moved) }, [String(afternoon?.key)]: { at: hour(rang) } };
  const { shown } = lookAt(afternoon ? [afternoon] : [], { now, hours: 4, answers });
  expect(shown.map(({ at }) => at.format('HH:mm'))).toEqual([asked]);
});

test('what has rung is neither still to come nor from before the alarm was set', () => {
  jest.useFakeTimers({ now: now.toDate() });
  keepAnswer('drugReminders', '1', { at: dayjs('2026-03-05T08:00').valueOf() });
  expect(openOf(alarms.slice(0, 3)).map(({ key }) => key)).toEqual([morning?.key]);
});

test('what was taken keeps its strength when that of its alarm is changed', () => {
  const answers = { [String(morning?.key)]: { at: Number(morning?.at), isDone: true, name: 'Drug 20' } };
  const { answered } = lookAt(alarms, { now, hours: 24, answers });
  expect(answered.map(({ name }) => name)).toEqual(['Drug 20']);
});

test('tomorrow’s dose is not offered as taken early a day ahead, though today’s was answered under another name', () => {
  const [today, tomorrow] = ['2026-03-05T17:30', '2026-03-06T17:30'].flatMap((time) => alarm(1, time));
  const answers = { [String(today?.key)]: { at: Number(today?.at), isDone: true, name: 'Drug 5' } };
  const doses = [today, tomorrow].flatMap((one) => one ?? []);
  expect(lookAt(doses, { now, answers })).toMatchObject({ isNear: false, shown: [{ key: tomorrow?.key }] });
});

test.each([
  ['05T00:00', '05T23:30', 'lastNightAtHour'],
  ['06T00:00', '05T23:30', 'tonightAtHour'],
  ['05T00:00', '05T00:10', 'todayAtHour'],
])('the dose of %s is called at %s: %s', (at, time, called) => {
  expect(whenOf(dayjs(`2026-03-${at}`), dayjs(`2026-03-${time}`))).toBe(called);
});
