import dayjs from 'dayjs';

import { keepReminders } from '#/core/store/phrData';
import { signIn, store } from '#/testing/app';
import { keepAnswer } from '../answers';
import { doseNotice } from './doseNotice';

const doses = ['08:00:00', '20:00:00'].map((time, place) => ({
  ...{ qvo_drug_reminder_time_id: place, time, quantity: '1' },
}));
const glucorid = {
  ...{ qvo_drug_reminder_id: 2, phr_id: 1, name: 'Glucorid' },
  ...{ frequency: 'daily', next_reminder: '2026-03-05', end_date: '2026-03-06', drugReminderTimes: doses },
};
const message = { title: 'Time for Glucorid', body: '1 tablet', reminderId: '2' };
const [TAKEN, AGAIN] = ['This dose is recorded as taken', 'A dose was taken: 08:00 AM. Is it'];

test.each([
  [
    'of the evening is due, though the morning was taken',
    '05T20:00',
    '05T20:01',
    message.title,
    '1 tablet',
    '08:00 PM',
  ],
  ['of the morning is taken', '05T08:00', '05T09:30', TAKEN, 'Glucorid', '08:00 AM'],
  ['that another phone has moved may be a second one', '05T13:00', '05T13:00', 'Glucorid', AGAIN, '01:00 PM'],
  ['of the evening that has moved is due', '05T21:00', '05T21:01', message.title, '1 tablet', '09:00 PM'],
  ['that comes late is asked about', '05T20:00', '05T21:00', 'Glucorid', 'Was this dose taken?', '08:00 PM'],
  [
    "of the alarm's last day says so",
    '06T20:00',
    '06T20:01',
    message.title,
    '1 tablet · Until 6 March 2026',
    '08:00 PM',
  ],
  ['of last night names its day', '04T20:00', '05T07:00', 'Glucorid', 'Was this dose taken?', 'Wednesday'],
])('the message of a dose %s', async (_, sent, read, text, body, hour) => {
  jest.setSystemTime(new Date(2026, 2, 5, 8, 5));
  await signIn({ phrs: [{ phr_id: 1, phr_relation_type_id: 5 }] });
  store.dispatch(
    keepReminders({ all: [{ ...glucorid, qvo_drug_reminder_id: 1, name: 'Warfar' }, glucorid], readAt: 0 }),
  );
  keepAnswer('drugReminders', '2/0/2026-03-05', { at: dayjs('2026-03-05T08:00').valueOf(), isDone: true });
  const notice = doseNotice(
    { ...message, sentAt: dayjs(`2026-03-${sent}`).valueOf() },
    dayjs(`2026-03-${read}`),
  );
  expect(notice).toMatchObject({
    text,
    body: expect.stringContaining(body),
    hour: expect.stringContaining(hour),
  });
});
