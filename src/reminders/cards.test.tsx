import { act, fireEvent, screen, within } from '@testing-library/react-native';

import { noteChange } from '#/core/service/ledger';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVPhrDrugs } from './drugs/QVPhrDrugs';
import { QVLactationAlarms } from './lactation/QVLactationAlarms';

const card = () => within(screen.getByTestId('due_card'));

const reminder = (id: number, next_reminder: string, times: string[], phr_id: number | string = 1) => ({
  qvo_drug_reminder_id: id,
  phr_id,
  name: `Drug ${id}`,
  frequency: 'monthly',
  next_reminder,
  drugReminderTimes: times.map((time, place) => ({ time, quantity: place ? '2' : '0.5' })),
});

const sister = { phr_id: 3, phr_relation_type_id: 6, date_of_birth: '2019-01-01' };
const baby = { phr_id: 4, phr_relation_type_id: 6, date_of_birth: '2025-11-01' };

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn({ myPhr: { phr_id: 1 }, phrs: [sister, baby] });
});

test("the card asks about the person's nearest dose of today, and one answer settles that drug's day", async () => {
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-05', ['9', '20:00:00'], '1'),
    reminder(2, '2026-03-05 00:00:00', ['14:00', '11:00']),
    reminder(3, '2026-03-06', ['10:30:00']),
    reminder(4, '2026-03-05', ['10:20:00'], 4),
  ]);
  await showScreen(QVPhrDrugs, {});
  // Run together they would be read as "twice monthly".
  expect(screen.getAllByText('0.5 each time · Monthly')).toHaveLength(3);
  expect(screen.getAllByText('2 each time · Monthly')).toHaveLength(2);
  expect(card().getByText('11:00 AM · 2 each time')).toBeTruthy();

  await press('Took the medication');
  expect(screen.queryByTestId('due_card')).toBeNull();
  await pass(3000);
  await pass();
  expect(card().getByText('Drug 1')).toBeTruthy();

  // The app may be closed before the next question would come.
  await press('Skip');
  expect(JSON.parse((await keyValue.get('drugReminders')) ?? '')).toEqual({
    1: '2026-03-05',
    2: '2026-03-05 00:00:00',
  });
  expect(tracked('Drug Reminder Action')).toMatchObject([{ Token: true }, { Token: false }]);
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

test("the feeding card forgets yesterday's answer and that of another child, passes over alarms that are off, and never moves by the clock", async () => {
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

  await press(t('lactationFinished'));
  await pass(1000);
  screen.unmount();
  await showScreen(QVLactationAlarms, { phr_id: sister.phr_id });
  expect(card().getByText('12:00 PM')).toBeTruthy();
  screen.unmount();
  await showScreen(QVLactationAlarms, { phr_id: baby.phr_id });
  await pass(12 * 3_600_000);
  expect(card().getByText('08:00 PM')).toBeTruthy();
  await press('Modify');
  await press('Cancel');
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

test('a row whose doses may be out of date is read again before it can be edited', async () => {
  const listWith = (time: string) => [reminder(1, '2026-03-06', [time])];
  network.answer('GET drug-reminders', listWith('08:00:00'), status(500), listWith('09:00:00'));
  await showScreen(QVPhrDrugs, {});
  await press('Modify');
  act(() => noteChange(['reminders']));
  await pass();

  await press('Modify Drug 1');
  expect(openScreens().at(-1)?.name).toBe('QVPhrDrugs');
  await press('Modify Drug 1');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugsAddEdit',
    params: { item: { drugReminderTimes: [{ time: '09:00:00' }] } },
  });
});
