import dayjs from 'dayjs';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alarmWasSet, endOf, keepAnswer, knownReminder, readAnswers } from '../answers';
import { lookAt } from '../due';
import { deleteReminder, readReminders } from '../readReminders';
import { doseNotice } from '../shared/doseNotice';
import { alarmsOf } from './alarmsOf';
import { type DoseRow, emptyRow, entryOf, withEnd } from './drugEntry';
import { reminderEditor } from './saveReminder';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

const of = (hours: Record<number, string>, name = 'Folina 5', quantity = '1'): DrugReminder => ({
  ...{ qvo_drug_reminder_id: 9, phr_id: 3, name, frequency: 'daily', end_date: null },
  drugReminderTimes: Object.entries(hours).map(([id, time]) => ({
    ...{ qvo_drug_reminder_time_id: Number(id), time, quantity },
  })),
});

/** At 9 AM, when the dose of 8 AM was taken. */
beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 4, 12));
  await signIn();
  network.answer('GET drug-commercials/search', []);
  network.answer('POST drug-reminders/create-time', status(201, {}));
  network.answer('PUT drug-reminders/update-time/{id}', {});
  network.answer('DELETE drug-reminders/delete-time/{id}', {});
  network.answer('PUT drug-reminders/9', {});
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [] });
  alarmWasSet('drugReminders', 9);
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  const at = new Date(2026, 2, 5, 8).valueOf();
  keepAnswer('drugReminders', '9/1/2026-03-05', { at, isDone: true, name: 'Folina 5' });
});

test.each<[string, DrugReminder[], string[]]>([
  [
    'in Ramadan, first the morning’s hour, then the evening’s',
    [of({ 1: '8:00', 2: '20:00' }), of({ 1: '18:30', 2: '20:00' }), of({ 1: '18:30', 2: '4:00' })],
    ['18:30'],
  ],
  [
    'to twice a day, first by moving the dose to the evening',
    [of({ 1: '8:00' }), of({ 1: '20:00' }), of({ 1: '20:00', 7: '8:00' })],
    ['20:00'],
  ],
  [
    'in Ramadan, with sunset where the morning stood',
    [of({ 1: '8:00', 2: '20:00' }), of({ 1: '18:30', 2: '4:00' })],
    ['18:30'],
  ],
  [
    'to twice a day, with the new dose in the row of the first',
    [of({ 1: '8:00' }), of({ 1: '20:00', 7: '8:00' })],
    ['20:00'],
  ],
  [
    'to once a day, with the evening’s hour where the morning stood',
    [of({ 1: '8:00', 2: '20:00' }), of({ 1: '20:00' })],
    ['20:00'],
  ],
  ['to a later hour', [of({ 1: '8:00' }), of({ 1: '20:00' })], []],
  ['to another medicine', [of({ 1: '8:00' }), of({ 1: '12:00' }, 'Digoxin')], ['12:00']],
  ['to another that sounds so', [of({ 1: '8:00' }), of({ 1: '12:00' }, 'Foluna')], ['12:00']],
  ['to another spelling', [of({ 1: '8:00' }), of({ 1: '12:00' }, 'Foleena')], []],
  ['to another strength', [of({ 1: '8:00' }), of({ 1: '12:00' }, 'Folina 10')], []],
  ['to capsules', [of({ 1: '8:00' }, 'حبوب السكر'), of({ 1: '12:00' }, 'كبسول السكر')], []],
  [
    'to an injection by mistake',
    [of({ 1: '8:00' }, 'حبوب السكر'), of({ 1: '8:00' }, 'ابرة السكر'), of({ 1: '12:00' }, 'حبوب السكر')],
    [],
  ],
  ['to an injection', [of({ 1: '8:00' }, 'علاج السكر'), of({ 1: '12:00' }, 'ابرة السكر')], ['12:00']],
  [
    'from two tablets, in words, to an injection',
    [of({ 1: '8:00' }, 'علاج السكر', 'حبتين'), of({ 1: '12:00' }, 'ابرة السكر')],
    ['12:00'],
  ],
])(
  'whoever has taken the morning’s dose and changes the alarm %s, is still asked about the right doses',
  async (_, [first, ...changes], due) => {
    let known = first as DrugReminder;
    network.answer('GET drug-reminders', [known]);
    await readReminders();
    for (const changed of changes) {
      const times = entryOf(changed).times.map((row) =>
        row.qvo_drug_reminder_time_id === 7 ? { ...emptyRow(row.quantity), time: row.time } : row,
      );
      await reminderEditor(known)({ ...entryOf(changed), times });
      network.answer('GET drug-reminders', [changed]);
      await readReminders();
      await pass(1000);
      known = changed;
    }
    const asked = [12, 18.5, 20].filter((hour) => {
      const now = dayjs('2026-03-05').add(hour * 60 + 1, 'minutes');
      return lookAt(alarmsOf(known, now), { now, hours: 1, answers: readAnswers('drugReminders') }).isDue;
    });
    expect(asked.map((hour) => dayjs('2026-03-05').add(hour, 'hours').format('H:mm'))).toEqual(due);
  },
);

test('a dose that was taken counts for an alarm that is added anew by the name in the other language', async () => {
  const anew = { ...of({ 5: '12:00' }, 'لانتوس'), qvo_drug_reminder_id: 10 };
  const other = { ...of({ 6: '12:00' }, 'نوفورابيد'), qvo_drug_reminder_id: 11 };
  network.answer('GET drug-reminders', [of({ 1: '8:00' }, 'Lantus (Glargine)')], [anew, other]);
  network.answer('GET drug-commercials/search', [{ id: 1, name_ar: 'لانتوس', name_en: 'Lantus' }]);
  network.answer('DELETE drug-reminders/9', status(204));
  await readReminders();
  await deleteReminder({ id: 9 });
  await pass(100);
  await readReminders();
  const sentAt = new Date(2026, 2, 5, 12).valueOf();
  const isSettled = (reminderId: number) =>
    Boolean(doseNotice({ reminderId, sentAt }, dayjs(sentAt)).isSettled);
  expect([10, 11].map(isSettled)).toEqual([true, false]);
});

test.each([
  ['added anew', 10],
  ['renamed', 9],
])(
  'an alarm that another phone has %s by the name in the other language tells of the dose that was taken',
  async (_, id) => {
    const anew = { ...of({ 5: '12:00' }, 'لانتوس'), qvo_drug_reminder_id: id };
    network.answer('GET drug-reminders', [of({ 1: '8:00' }, 'Lantus (Glargine)')], [anew]);
    network.answer('GET drug-commercials/search', [{ id: 1, name_ar: 'لانتوس', name_en: 'Lantus' }]);
    await readReminders();
    await readReminders();
    await pass(100);
    const sentAt = new Date(2026, 2, 5, 12).valueOf();
    expect(doseNotice({ reminderId: id, sentAt }, dayjs(sentAt)).body).toContain('08:00 AM: Taken');
  },
);

test.each([
  ['deleted', 12],
  ['renamed', 12],
  ['deleted', 24.5],
])(
  'an injection for which an alarm of tablets was %s is due at hour %s, beside the word that they were taken',
  async (how, hour) => {
    const tablets = of({ 1: '8:00' }, 'حبوب السكر');
    const injection = {
      ...of({ 1: hour === 12 ? '12:00' : '0:30' }, 'ابرة السكر'),
      qvo_drug_reminder_id: how === 'deleted' ? 10 : 9,
    };
    network.answer('GET drug-reminders', [tablets], [injection]);
    network.answer('DELETE drug-reminders/9', status(204));
    await readReminders();
    if (how === 'deleted') await deleteReminder({ id: 9 });
    await pass(100);
    await readReminders();
    const sentAt = new Date(2026, 2, 5, 0, hour * 60).valueOf();
    const notice = doseNotice({ reminderId: injection.qvo_drug_reminder_id, sentAt }, dayjs(sentAt));
    expect(notice.isSettled).toBeUndefined();
    expect(notice.body).toContain('Folina 5, 08:00 AM: Taken');
  },
);

test('an alarm that was deleted yesterday has not rung today', async () => {
  const added = { ...of({ 1: '22:00' }, 'Folina 10'), qvo_drug_reminder_id: 10 };
  network.answer('GET drug-reminders', [of({ 1: '8:00' })], [added]);
  network.answer('DELETE drug-reminders/9', status(204));
  await readReminders();
  await deleteReminder({ id: 9 });
  jest.setSystemTime(new Date(2026, 2, 6, 21));
  await readReminders();
  expect(Object.values(readAnswers('drugReminders')).filter((one) => one?.was)).toEqual([]);
});

test('a dose that was taken is known also once its row has the hour of another', async () => {
  const known = of({ 1: '8:00', 2: '20:00' });
  network.answer('GET drug-reminders', [known]);
  await readReminders();
  await reminderEditor(known)(entryOf(of({ 1: '20:00' })));
  // The line was away when it rang.
  const notice = doseNotice({ reminderId: 9, sentAt: new Date(2026, 2, 5, 8).valueOf() }, dayjs());
  expect(notice.isSettled).toBe(true);
});

test.each(['this phone', 'another phone'])(
  'the last dose of a course, which is one of the morning, stays the last when %s moves its hour',
  async (phone) => {
    const end_date = '2026-03-08';
    const course = { ...of({ 1: '8:00', 2: '20:00' }), end_date };
    const moved = { ...of({ 1: '9:00', 2: '20:00' }), end_date };
    keepAnswer('drugReminders', endOf(9), { at: new Date(2026, 2, 8, 8).valueOf() });
    network.answer('GET drug-reminders', [course]);
    await readReminders();
    if (phone === 'this phone') await reminderEditor(course)(entryOf(moved));
    network.answer('GET drug-reminders', [moved]);
    await readReminders();
    const isSettled = [9, 20].map((hour) => {
      const sentAt = new Date(2026, 2, 8, hour).valueOf();
      return Boolean(doseNotice({ reminderId: 9, sentAt }, dayjs(sentAt)).isSettled);
    });
    expect(isSettled).toEqual([false, true]);
  },
);

test.each([
  '2 on the first day, then 1 (2 tablets)',
  // As earlier versions have kept it.
  '2 tablets, then one',
])('of a course that begins with more, each dose says which day it is: %s', async (quantity) => {
  const known = of({ 1: '20:00' });
  network.answer('GET drug-reminders', [known]);
  await readReminders();
  const times = entryOf(known).times.map((row) => ({ ...row, quantity }));
  const prescribed = { days: 5, at: new Date(2026, 2, 2, 12).valueOf(), hasBegun: true };
  await reminderEditor(known)(withEnd({ ...entryOf(known), times, prescribed }));
  const amounts = alarmsOf(knownReminder(9) as DrugReminder, dayjs()).map(({ amount }) =>
    amount?.replace(/[\u2068\u2069]/g, ''),
  );
  expect(amounts).toEqual([3, 4, 5].map((day) => expect.stringContaining(`Day ${day} of 5 · ${quantity}`)));
  // Another phone may have changed it by then.
  const sentAt = new Date(2026, 2, 6, 20).valueOf();
  expect(doseNotice({ reminderId: 9, sentAt }, dayjs(sentAt)).body).toContain(t('amountIsInApp'));
});

test('of two doses a day, begun in the evening, each day of the course has both', () => {
  const known = { ...of({ 1: '8:00', 2: '20:00' }), advice: { instructions: 'Then one' } };
  const dayOfEach = () => alarmsOf(known, dayjs()).map(({ amount }) => amount?.split(' · ')[0]);
  keepAnswer('drugReminders', endOf(9), { at: new Date(2026, 2, 7, 8).valueOf(), days: 3 });
  expect(dayOfEach().slice(0, 6)).toEqual([1, 1, 2, 2, 3, 3].map((day) => `Day ${day} of 3`));
});

test('of a dose that is raised and has no last day, each says how long ago it was prescribed', () => {
  const prescribedAt = new Date(2026, 1, 18, 22).valueOf();
  const advice = { instructions: 'ترفع الجرعة إلى حبتين بعد أسبوعين', prescribedAt };
  const [first] = alarmsOf({ ...of({ 1: '20:00' }), advice }, dayjs());
  expect(first?.amount).toMatch(/^Day 15 since it was prescribed/);
});

test('the first dose of what was prescribed last night is not told as one of the second day', () => {
  const advice = { instructions: 'Two on the first day', prescribedAt: new Date(2026, 2, 4, 22).valueOf() };
  const reminder = { ...of({ 1: '20:00' }), advice };
  const amounts = alarmsOf(reminder, dayjs()).map(({ amount }) => amount);
  expect(amounts.slice(1, 3)).toEqual([
    expect.not.stringContaining('since it was'),
    expect.stringMatching(/^Day 3 since it was prescribed/),
  ]);
});

test('a medicine whose new name had arrived without an answer is another one at the second try, too', async () => {
  const [known, renamed] = [of({ 1: '8:00' }), of({ 1: '12:00' }, 'Digoxin')];
  network.answer('GET drug-reminders', [known], [renamed]);
  network.answer('PUT drug-reminders/9', offline, {});
  const save = reminderEditor(known);
  expect([await save(entryOf(renamed)), await save(entryOf(renamed))]).toEqual([false, true]);
  const now = dayjs('2026-03-05T12:01');
  const asking = { now, hours: 1, answers: readAnswers('drugReminders') };
  expect(lookAt(alarmsOf(renamed, now), asking).isDue).toBe(true);
});

test('a dose that has rung is still asked about when it stands in a new row, also once the list is read again', async () => {
  keepAnswer('drugReminders', '9/1/2026-03-05');
  const [known, changed] = [of({ 1: '8:00' }), of({ 1: '20:00', 7: '8:00' })];
  network.answer('GET drug-reminders', [known], [known], [of({ 1: '20:00' })], [changed]);
  await readReminders();
  const times = [
    { ...entryOf(known).times[0], time: '20:00' },
    { ...emptyRow('1'), time: '8:00' },
  ] as DoseRow[];
  await reminderEditor(known)({ ...entryOf(known), times });
  const now = dayjs('2026-03-05T09:01');
  const isAsked = () =>
    lookAt(alarmsOf(knownReminder(9) as DrugReminder, now), {
      ...{ now, hours: 4, answers: readAnswers('drugReminders') },
    }).isDue;
  expect(isAsked()).toBe(true);
  await readReminders();
  expect(isAsked()).toBe(true);
});

test.each([
  ['this phone', '20:00', false],
  // Of a medicine for life, that of this morning is to be taken.
  ['this phone', '7:00', true],
  ['another phone', '20:00', false],
  // It may have rung since this phone read the list.
  ['another phone, days ago', '20:00', true],
])(
  'an alarm that %s lets ring again after a pause asks for no dose of the pause: %s',
  async (phone, time, isAsked) => {
    const ended = { ...of({ 1: time }, 'Gynocal'), qvo_drug_reminder_id: 10, end_date: '2026-03-01' };
    const renewed = { ...ended, end_date: '2026-03-26' };
    const readAt = new Date(2026, 2, phone.endsWith('ago') ? 3 : 5, 7, 10);
    jest.setSystemTime(readAt);
    keepAnswer('drugReminders', '10', { at: new Date(2026, 1, 8).valueOf() });
    network.answer('GET drug-reminders', [ended]);
    await readReminders();
    jest.setSystemTime(new Date(2026, 2, 5, 7, 30));
    if (phone === 'this phone') {
      network.answer('PUT drug-reminders/10', {});
      await reminderEditor(ended)(entryOf(renewed));
    }
    network.answer('GET drug-reminders', [renewed]);
    await readReminders();
    const now = dayjs();
    const { isDue } = lookAt(alarmsOf(renewed, now), { now, answers: readAnswers('drugReminders') });
    expect(isDue).toBe(isAsked);
  },
);
