import { fireEvent, screen, within } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, signIn, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVDrugsAddEdit } from './drugs/QVDrugsAddEdit';
import { QVPhrDrugs } from './drugs/QVPhrDrugs';
import { QVLactationAlarms } from './lactation/QVLactationAlarms';

const card = () => within(screen.getByTestId('due_card'));

const reminder = (
  id: number,
  next_reminder: string,
  times: string[],
  phr_id: number | string = 1,
  frequency = 'monthly',
) => ({
  qvo_drug_reminder_id: id,
  phr_id,
  name: `Drug ${id}`,
  frequency,
  next_reminder,
  drugReminderTimes: times.map((time, place) => ({
    qvo_drug_reminder_time_id: 10 * id + place,
    time,
    quantity: String(id),
  })),
});

const sister = { phr_id: 3, phr_relation_type_id: 6, date_of_birth: '2019-01-01' };
const baby = { phr_id: 4, phr_relation_type_id: 6, date_of_birth: '2025-11-01' };

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn({ myPhr: { phr_id: 1 }, phrs: [sister, baby] });
});

test('each dose is asked about for a while from its time on, and has an answer of its own', async () => {
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-05', ['9', '20:00:00'], '1'),
    // The server names the next day as soon as a dose's time has come.
    reminder(2, '2026-03-12 00:00:00', ['14:00', '10:00'], 1, 'weekly'),
    reminder(3, '2026-03-06', ['10:30:00']),
    reminder(4, '2026-03-05', ['10:10:00'], 4),
    { ...reminder(5, '2026-03-05', ['10:00']), phr_id: 3, name: 'Drug 2' },
  ]);
  await showScreen(QVPhrDrugs, {});
  const asked = [];
  for (const answer of ['Took the medication', 'Skip', 'Took the medication']) {
    asked.push(card().getByText(/each time/).props.children);
    await press(answer);
    expect(screen.queryByTestId('due_card')).toBeNull();
    await pass(3000);
    await pass();
  }
  expect(asked).toEqual([
    '10:00 AM · 2 each time · Weekly, on Thursday',
    '09:00 AM · 1 each time · Monthly, next on 5 March',
    '08:00 PM · 1 each time · Monthly, next on 5 March',
  ]);
  expect(screen.queryByTestId('due_card')).toBeNull();
  expect(tracked('Drug Reminder Action')).toMatchObject([{ Token: true }, { Token: false }, { Token: true }]);

  screen.unmount();
  await showScreen(QVPhrDrugs, { phr: sister, phrId: 3 });
  expect(card().getByText('Drug 2')).toBeTruthy();
});

test('a notice asks about its own dose, also after midnight, and an open list goes by the clock', async () => {
  jest.setSystemTime(new Date(2026, 2, 6, 0, 20));
  const first = reminder(1, '2026-03-06', ['23:30'], 1, 'daily');
  network.answer('GET drug-reminders', [first, reminder(2, '2026-03-06', ['23:50'], 1, 'daily')]);
  network.answer('GET drug-reminders/1', first);
  await showScreen(QVPhrDrugs, { reminderId: '1' });
  expect(card().getByText('Drug 1')).toBeTruthy();
  await press('Took the medication');
  await pass(4000);
  expect(card().getByText('Drug 2')).toBeTruthy();

  jest.setSystemTime(new Date(2026, 2, 6, 9, 0));
  await pass(60_000);
  // That of the coming evening, which the answer of last night does not settle.
  expect(card().getByText(/11:30 PM/)).toBeTruthy();
});

test('a course that is over says so, below those that go on, and no page of the list is left out', async () => {
  const many = Array.from({ length: 50 }, (_, place) => reminder(place + 10, '2026-03-06', ['9'], 3));
  const over = { ...reminder(1, '', ['21:00']), end_date: '2026-02-28' };
  const last = { ...reminder(2, '2026-03-06', ['9']), end_date: '2026-03-05' };
  network.answer('GET drug-reminders', [over, ...many.slice(1)], [last], [last]);
  await showScreen(QVPhrDrugs, {});
  expect(screen.getAllByText(/^(Drug|Until|Ended)/).map(({ props }) => props.children)).toEqual([
    'Drug 2',
    'Until 5 March 2026',
    'Drug 1',
    'Ended on 28 February 2026',
  ]);
  expect(screen.queryByText('09:00 PM')).toBeNull();
});

test("a notice opens the reminders of the person whose drug it is, and the member's own when it is gone", async () => {
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-06', ['9']),
    reminder(2, '2026-03-06', ['9'], 5),
  ]);
  network.answer('GET drug-reminders/2', reminder(2, '2026-03-06', ['9'], 5));
  network.answer('GET drug-reminders/3', status(404));
  const own = { phr: { phr_id: 1 }, phrId: 1 };
  await showScreen(QVPhrDrugs, { ...own, reminderId: '2' });
  expect([screen.queryByText('Drug 1'), screen.queryByText('Drug 2')]).toEqual([null, expect.anything()]);
  screen.unmount();
  await showScreen(QVPhrDrugs, { ...own, reminderId: '3' });
  expect([screen.queryByText('Drug 1'), screen.queryByText('Drug 2')]).toEqual([expect.anything(), null]);
});

test("the feeding card forgets yesterday's answer and that of another child, passes over alarms that are off, and says when its time has come", async () => {
  await keyValue.set('lactationReminder', JSON.stringify({ [baby.phr_id]: '20:00:00' }));
  await keyValue.set('lactationReminderDate', '2026-03-04');
  const alarms = ['08', '12', '16', '20'].map((hour, id) => ({
    id,
    time: `${hour}:00:00`,
    status: hour === '16' ? 0 : 1,
  }));
  network.answer('GET lactation-reminders', alarms);
  await showScreen(QVLactationAlarms, { phr_id: '' });
  expect(network.sent('GET lactation-reminders')).toMatchObject([{ phr_id: '4' }]);
  expect(card().getByText('12:00 PM')).toBeTruthy();
  expect(card().getByText('Next feeding')).toBeTruthy();

  await press(t('lactationFinished'));
  await pass(1000);
  screen.unmount();
  await showScreen(QVLactationAlarms, { phr_id: sister.phr_id });
  expect(card().getByText('12:00 PM')).toBeTruthy();
  screen.unmount();
  await showScreen(QVLactationAlarms, { phr_id: baby.phr_id });
  await pass(10 * 3_600_000);
  expect([card().getByText('08:00 PM'), card().getByText('Lactation time')]).toHaveLength(2);
  await pass(2 * 3_600_000);
  expect(screen.queryByTestId('due_card')).toBeNull();
});

test.each([
  ['a deleted drug reminder', QVPhrDrugs, 'DELETE drug-reminders/2', 'GET drug-reminders', 'Drug 2'],
  [
    'a deleted feeding',
    QVLactationAlarms,
    'DELETE lactation-reminders/2',
    'GET lactation-reminders',
    '12:00',
  ],
] as const)('%s is gone after a lost answer, and the other stays', async (_, Screen, remove, read, name) => {
  const feedings = ['08:00:00', '12:00:00'].map((time, place) => ({ id: place + 1, time, status: 1 }));
  const drugs = [1, 2].map((id) => reminder(id, '2026-03-06', ['08:00:00']));
  const rows: object[] = Screen === QVPhrDrugs ? drugs : feedings;
  network.answer(read, rows, rows.slice(0, 1));
  // The first try has worked.
  network.answer(remove, offline, status(404));
  await showScreen(Screen, {});
  await press('Modify');
  fireEvent.press(screen.getByLabelText(new RegExp(`^Delete.*${name}`)));
  expect(alertText()).toContain(name);
  await press('Yes');
  await pass(500);
  expect(alertText()).toBeUndefined();
  expect(network.operations()).toContain(remove);
  expect(screen.getAllByLabelText(/^Delete/, { includeHiddenElements: true })).toHaveLength(1);
});

test("a feeding's switch shows what the server holds, also after a lost answer", async () => {
  const listWith = (status: number) => [1, 2].map((id) => ({ id, time: `0${id}:00:00`, status }));
  network.answer('GET lactation-reminders', listWith(1), [{ ...listWith(0)[0] }, { ...listWith(1)[1] }]);
  network.answer('PUT lactation-reminders/1', offline);
  await showScreen(QVLactationAlarms, { phr_id: sister.phr_id });
  expect(network.sent('GET lactation-reminders')).toMatchObject([{ phr_id: '3' }]);
  fireEvent.press(screen.getAllByRole('switch')[0] ?? screen.root);
  await pass(1000);
  const [first, second] = screen.getAllByRole('switch', { includeHiddenElements: true });
  expect(first).not.toBeChecked();
  expect(second).toBeChecked();
});

test('a reminder is edited as it stands now, whatever the list has shown', async () => {
  const listed = reminder(2, '2026-03-06', ['08:00:00']);
  network.answer('GET drug-reminders/2', reminder(2, '2026-03-06', ['09:00:00']));
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: listed });
  expect(screen.getByText('09:00 AM')).toBeTruthy();
});
