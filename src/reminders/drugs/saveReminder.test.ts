import type { DrugReminder } from '#/core/records/reminders';
import { pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { type DoseRow, entryOf, firstMissing } from './drugEntry';
import { addReminder, reminderEditor } from './saveReminder';

const morning = { qvo_drug_reminder_time_id: 1, time: '8:00', quantity: '1' };
const evening = { qvo_drug_reminder_time_id: 2, time: '20:00:00', quantity: '2' };
const noon = { time: '12:00:00', quantity: '0.5' };
const item: DrugReminder = {
  qvo_drug_reminder_id: 9,
  phr_id: 3,
  name: 'Folina',
  frequency: 'daily',
  end_date: '2029-05-01',
  drugReminderTimes: [morning, evening],
};

const withRows = (...rows: Omit<DoseRow, 'key'>[]) => ({
  ...entryOf(item),
  times: rows.map((row) => ({ ...row, key: 'a' })),
});
const sent = () => network.operations().map((operation) => operation.replace('drug-reminders/', ''));

beforeEach(async () => {
  await signIn();
  network.answer('POST drug-reminders/create-time', status(201, { qvo_drug_reminder_time_id: 7 }));
  network.answer('PUT drug-reminders/update-time/{id}', {});
  network.answer('DELETE drug-reminders/delete-time/{id}', status(204));
  network.answer('PUT drug-reminders/9', {});
});

test.each([
  ['nothing', entryOf(item), []],
  ['a time chosen as it was', withRows({ ...morning, time: '08:00:00' }, evening), []],
  ['a row removed and entered again', withRows(morning, { time: '20:00:00', quantity: '2' }), []],
  [
    'two rows',
    withRows({ ...morning, quantity: '3' }, { ...evening, ...noon }),
    ['PUT update-time/1', 'PUT update-time/2'],
  ],
  [
    'a second dose like the first',
    withRows(morning, evening, { time: '08:00:00', quantity: '1' }),
    ['POST create-time'],
  ],
  [
    'every row replaced',
    withRows(noon),
    ['POST create-time', 'DELETE delete-time/1', 'DELETE delete-time/2'],
  ],
  ['the end date', { ...entryOf(item), end_date: '2030-01-01' }, ['PUT 9']],
])('a change of %s', async (_, entry, expected) => {
  expect(await reminderEditor(item)(entry)).toBe(true);
  expect(sent()).toEqual(expected);
});

test('each dose gets its own hour and quantity', async () => {
  await reminderEditor(item)(withRows({ ...morning, quantity: '3' }, { ...evening, ...noon }));
  expect([1, 2].map((id) => network.sent(`PUT drug-reminders/update-time/${id}`))).toMatchObject([
    [{ time: '8:00', quantity: '3' }],
    [{ time: '12:00:00', quantity: '0.5' }],
  ]);
});

test('another change leaves the last day as it is', async () => {
  await reminderEditor(item)({ ...entryOf(item), frequency: 'weekly' });
  expect(network.sent('PUT drug-reminders/9')).toMatchObject([
    { phr_id: 3, frequency: 'weekly', end_date: '2029-05-01' },
  ]);
});

test('after a refusal only what still differs is sent, and nothing while that is not known', async () => {
  network.answer('DELETE drug-reminders/delete-time/2', status(403), status(204));
  const halfSaved = {
    ...item,
    drugReminderTimes: [morning, evening, { ...noon, qvo_drug_reminder_time_id: 5 }],
  };
  // A server may leave the doses out of a single one.
  const { drugReminderTimes, ...withoutDoses } = halfSaved;
  network.answer('GET drug-reminders/9', offline, offline, withoutDoses);
  network.answer('GET drug-reminders', [halfSaved]);
  const save = reminderEditor(item);
  const entry = withRows(morning, noon);

  expect([await save(entry), await save(entry), await save(entry)]).toEqual([false, false, true]);
  expect(sent()).toEqual([
    'POST create-time',
    'DELETE delete-time/2',
    'GET 9',
    'GET 9',
    'GET 9',
    'GET drug-reminders',
    'DELETE delete-time/2',
  ]);
});

test('nothing is left to save of a reminder that another phone has deleted', async () => {
  const gone = status(404, { message: 'No such reminder' });
  network.answer('PUT drug-reminders/update-time/1', gone);
  network.answer('GET drug-reminders/9', gone);
  await show();
  expect(await reminderEditor(item)(withRows({ ...morning, quantity: '3' }, evening))).toBe(true);
  await pass(500);
  expect(alertText()).toContain('No such reminder');
});

test.each([
  [
    'a corrected dose changes the reminder that had arrived',
    'Folina',
    true,
    ['POST create-time', 'DELETE delete-time/1'],
  ],
  ['another drug is not called added, and then is', 'Digoxin', false, []],
])('after a lost answer %s', async (_, name, isAdded, changes) => {
  const arrived = { ...item, drugReminderTimes: [morning] };
  network.answer('POST drug-reminders', offline, status(201, { qvo_drug_reminder_id: 10 }));
  network.answer('GET drug-reminders', offline, [arrived]);
  expect(await addReminder(entryOf(arrived), 3)).toBe(false);

  const next = { ...entryOf(arrived), name, times: [{ key: 'a', time: '8:00', quantity: '3' }] };
  expect(await addReminder(next, 3)).toBe(isAdded);
  expect(sent().filter((one) => one.includes('-time'))).toEqual(changes);
  if (!isAdded) expect(await addReminder(next, 3)).toBe(true);
});

test('a reminder keeps its name in the other language, until another is typed', async () => {
  const drugCommercial = { name_ar: 'فولينا', name_en: 'Folina' };
  const known = { ...item, name: 'فولينا', drugCommercial };
  const entry = entryOf(known);
  expect(entry.name).toBe('Folina');
  await reminderEditor(known)({ ...entry, frequency: 'weekly' });
  await reminderEditor(known)({ ...entry, name: 'Folina Plus' });
  expect(network.sent('PUT drug-reminders/9')).toMatchObject([{ name: 'فولينا' }, { name: 'Folina Plus' }]);
  expect(entryOf({ ...known, name: 'Folina Plus' }).name).toBe('Folina Plus');
});

test('no reminder is created for nobody', async () => {
  expect(await addReminder(entryOf(item), '')).toBe(false);
});

test.each([
  ['nothing', entryOf(item), undefined],
  ['a dose', withRows({ time: '', quantity: '1' }, evening), 'a'],
  ['the name', { ...entryOf(item), name: ' ' }, 'name'],
  ['the end date', { ...entryOf(item), end_date: '' }, 'stopDate'],
  ['a last day that is still to come', { ...entryOf(item), end_date: '2020-05-01' }, 'stopDate'],
  ['a known frequency', entryOf({ ...item, frequency: 'hourly' }), 'frequency'],
  ['a new end, as the course is over', entryOf({ ...item, end_date: '2020-05-01' }), 'stopDate'],
])('an entry that lacks %s', (_, entry, missing) => {
  expect(firstMissing(entry)).toBe(missing);
});
