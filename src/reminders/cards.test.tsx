import { act, fireEvent, screen, within } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { AccessibilityInfo } from 'react-native';
import { goBack, navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { permissions } from '#/platform/permissions';
import { storage } from '#/platform/storage/fastStore';
import { say } from '#/platform/views/screenReader';
import { handOn, openScreens, pass, signIn, speak, startWith, tracked } from '#/testing/app';
import { network, offline, silence, status } from '#/testing/network';
import { alertText, press, show, showScreen } from '#/testing/screen';
import { showAlarm } from '#/ui/overlays/alarms';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { alarmRang, alarmWasSet, answeredOf, keepAnswer } from './answers';
import { entryOf, withEnd } from './drugs/drugEntry';
import { QVDrugsAddEdit } from './drugs/QVDrugsAddEdit';
import { QVPhrDrugs } from './drugs/QVPhrDrugs';
import { addReminder, reminderEditor } from './drugs/saveReminder';
import { answerDose } from './due';
import { QVLactationAlarms } from './lactation/QVLactationAlarms';
import { deleteReminder, readReminders } from './readReminders';
import { askAboutEnded } from './shared/askAboutEnded';
import { doseNotice } from './shared/doseNotice';
import { tellOfSilence } from './shared/tellOfSilence';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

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
const family = { myPhr: { phr_id: 1 }, phrs: [sister, baby] };

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  network.answer('GET phrs/1', { phr_id: 1, phrDrugs: [] });
  network.answer('GET consultations', []);
  network.answer('GET drug-commercials/search', []);
  await signIn(family);
  // This phone has known them for long.
  for (const id of [1, 2, 3, 4, 5]) alarmRang(id, new Date(2026, 2, 1).valueOf());
});

/** What the card says, line by line. */
const asked = () =>
  screen.queryByTestId('due_card') &&
  card()
    .getAllByText(/./)
    .map(({ props }) => String(props.children).replace(/[\u200E\u200F\u2066-\u2069]/g, ''));
const recorded = () =>
  screen.queryAllByTestId('answered').map((row) => within(row).getByText(/:/).props.children);
const took = 'Took the medication: Drug';
/** No words of a dose that was answered: read alone, they would say that it was taken. */
const record = 'Record as taken: Drug';

/** What comes next is in sight at once, and can't be answered until the answer was read. */
async function answerAs(button: string) {
  await press(button);
  const next = screen.queryByTestId('due_card');
  for (const one of next ? within(next).queryAllByRole('button') : []) expect(one).toBeDisabled();
  await pass(3000);
}

test.each([[{ quantity: null }], [{ quantity: 2 }], [{ quantity: null, time: null }]])(
  'an alarm with the row %j closes neither its page nor its form',
  async (row) => {
    const [broken, other] = [reminder(1, '2026-03-05', ['20:00']), reminder(2, '2026-03-05', ['21:00'])];
    broken.name = 'Insuline';
    Object.assign(broken.drugReminderTimes[0] ?? {}, row);
    network.answer('GET drug-reminders', [broken, other]);
    await showScreen(QVPhrDrugs, {});
    expect(screen.getAllByText(/Drug 2/)).not.toHaveLength(0);
    screen.unmount();
    await showScreen(QVDrugsAddEdit, { mode: 'edit', item: broken as never });
    expect(screen.getByText('Save')).toBeTruthy();
  },
);

test('each dose is asked about for a while from its time on, once, and one to come is only named', async () => {
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-05', ['9', '20:00:00'], '1'),
    // The server names the next day as soon as a dose's time has come.
    reminder(2, '2026-03-12 00:00:00', ['14:00', '10:00'], 1, 'weekly'),
    reminder(3, '2026-03-06', ['10:30:00']),
    reminder(4, '2026-03-05', ['10:10:00'], 4),
    { ...reminder(5, '2026-03-05', ['10:00']), phr_id: 3, name: 'Drug 2' },
  ]);
  await showScreen(QVPhrDrugs, {});
  expect(asked()).toEqual([
    'This dose is due. Was it taken?',
    'Drug 2',
    'Today 10:00 AM · 2 tablets each time',
    expect.stringContaining('in this app only'),
    'Record as taken',
    'Leave this dose out',
  ]);
  await answerAs(`${record} 2, 10:00 AM`);
  await answerAs('Leave this dose out: Drug 1, 09:00 AM');
  expect(asked()).toEqual(['Next dose', 'Drug 2', 'Today 02:00 PM · 2 tablets each time']);
  expect(tracked('Drug Reminder Action')).toMatchObject([{ Token: true }, { Token: false }]);

  // The sister's, of the same name and hour, is another.
  screen.unmount();
  await showScreen(QVPhrDrugs, { phr: sister, phrId: 3 });
  expect(card().getByLabelText(`${record} 2, 10:00 AM`)).toBeTruthy();

  // It counts after a restart or a logout too, until it is taken back. Whoever has the phone then reads no names.
  screen.unmount();
  await handOn();
  expect(storage.getString('drugReminders')).not.toContain('Drug');
  await signIn(family);
  await showScreen(QVPhrDrugs, {});
  expect(recorded()).toEqual([`${took} 2, 10:00 AM`, 'Skipped: Drug 1, 09:00 AM']);
  await press('Undo: Drug 2, 10:00 AM');
  expect(card().getByLabelText(`${record} 2, 10:00 AM`)).toBeTruthy();
  expect(recorded()).toEqual(['Skipped: Drug 1, 09:00 AM']);
});

test('who takes an answer back by ear hears it, and is led to the question, not to the same answer', async () => {
  const led = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
  const atTen = [1, 2].map((id) => reminder(id, '2026-03-05', [id === 1 ? '9' : '10']));
  network.answer('GET drug-reminders', atTen);
  await showScreen(QVPhrDrugs, {});
  await answerAs(`${record} 2, 10:00 AM`);
  await press('Undo: Drug 2, 10:00 AM');
  await pass(2000);
  expect(led.mock.lastCall?.[0]).toMatchObject({ props: { children: 'This dose is due. Was it taken?' } });
  expect(jest.mocked(say).mock.calls.join()).toContain('Drug 2, 10:00 AM: Not answered');
});

test('a recorded dose keeps its place above the next question, and nothing comes under the finger', async () => {
  network.answer(
    'GET drug-reminders',
    ['10:00', '10:10'].map((time, place) => reminder(place + 1, '2026-03-05', [time])),
  );
  await showScreen(QVPhrDrugs, {});
  const due = () => screen.getByTestId('due');
  fireEvent(due(), 'layout', { nativeEvent: { layout: { height: 400 } } });
  await press(`${record} 1, 10:00 AM`);
  // Who looks away now has seen that another one is open.
  expect(asked()).toContain('Drug 2');
  fireEvent(due(), 'layout', { nativeEvent: { layout: { height: 401 } } });
  expect(due()).toHaveStyle({ minHeight: 400 });
  await pass(3000);
  expect(due()).not.toHaveStyle({ minHeight: 400 });
  expect(within(due()).getAllByTestId(/^(answered|due_card)$/)[0]).toHaveTextContent(`${took} 1, 10:00 AM`, {
    exact: false,
  });
});

test('once a later dose was given, nobody is asked to give the one before', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 11, 32));
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['8:00', '11:30', '15:00'], 1, 'daily')]);
  await showScreen(QVPhrDrugs, {});
  await answerAs(`${record} 1, 11:30 AM`);
  expect(asked()?.slice(0, 3)).toEqual(['Next dose', 'Drug 1', 'Today 03:00 PM · 1 tablet each time']);
});

test('a dose that was recorded late says when, and so does the next one if it comes soon after', async () => {
  const [known, other] = [1, 2].map((id) => reminder(id, '2026-03-05', ['8', '20'], 1, 'daily'));
  for (const id of [1, 2]) alarmRang(id, new Date(2026, 2, 1).valueOf());
  network.answer('GET drug-reminders', [known, other]);
  keepAnswer('drugReminders', '1/10/2026-03-05', {
    at: new Date(2026, 2, 5, 8).valueOf(),
    isDone: true,
    saidAt: Date.now(),
  });
  jest.setSystemTime(new Date(2026, 2, 5, 19, 30));
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken, Today 08:00 AM: Drug 2');
  await press('Only now');
  await pass(500);
  const last = screen.getAllByText(/^Today 08:00 AM: /).map(({ props }) => props.children);
  expect(last).toEqual([
    'Today 08:00 AM: Taken · recorded: Today 10:15 AM',
    'Today 08:00 AM: Taken · recorded: Today 07:30 PM',
  ]);
  const isTooSoon = expect.stringContaining('The dose before was recorded late: Today 07:30 PM.');
  expect(asked()?.slice(0, 6)).toEqual(
    [
      ...['Next dose', 'Today 08:00 PM', 'Drug 1', '1 tablet each time'],
      ...['Drug 2', '2 tablets each time', isTooSoon],
    ].slice(0, 6),
  );
  const sentAt = new Date(2026, 2, 5, 20).valueOf();
  const body = (reminderId: number) => doseNotice({ reminderId, title: 'Drug', sentAt }).body;
  expect([body(1), body(2)]).toEqual(['', isTooSoon]);
});

test('a dose that was recorded late in one alarm of a medicine is told by its other one, and by no other person’s', async () => {
  const [morning, evening, sisters] = (
    [
      ['8', 1],
      ['20', 1],
      ['20', 3],
    ] as const
  ).map(([time, phr_id], place) => ({
    ...reminder(place + 1, '2026-03-05', [time], phr_id, 'daily'),
    name: 'Insulin',
  }));
  network.answer('GET drug-reminders', [morning, evening, sisters]);
  alarmRang(1, new Date(2026, 2, 1).valueOf());
  jest.setSystemTime(new Date(2026, 2, 5, 19, 30));
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken, Today 08:00 AM: Insulin');
  await press('Only now');
  await pass(500);
  const sentAt = new Date(2026, 2, 5, 20).valueOf();
  const isTold = (reminderId: number) => /recorded late/.test(doseNotice({ reminderId, sentAt }).body ?? '');
  expect([2, 3].map(isTold)).toEqual([true, false]);
});

test.each([
  ['daily', '2026-03-05', ['11'], '2026-03-05T11', true],
  ['daily', '2026-03-05', ['14'], '2026-03-05T14', true],
  ['daily', '2026-03-05', ['10', '21'], '2026-03-05T21', false],
  ['weekly', '2026-03-06', ['9'], '2026-03-06T09', true],
])(
  'a dose that was answered is not asked about again by an alarm that was deleted and added anew: %s, %s at %j',
  async (pace, day, hours, rings, settled) => {
    const insulin = (id: number, phr_id = 1, on = '2026-03-05', at = ['11']) => ({
      ...reminder(id, on, at, phr_id, pace),
      name: 'Insulin',
    });
    network.answer(
      'GET drug-reminders',
      [insulin(1)],
      [],
      [insulin(2, 1, day, hours), insulin(3, 3, day, hours)],
    );
    await showScreen(QVPhrDrugs, {});
    await press('Record as taken early: Insulin, 11:00 AM');
    // Whoever is in a hurry presses the first.
    await press('alert_action_0');
    await readReminders();
    await readReminders();
    const sentAt = new Date(`${rings}:00`).valueOf();
    jest.setSystemTime(sentAt);
    const isSettled = (reminderId: number) => Boolean(doseNotice({ reminderId, sentAt }).isSettled);
    expect([2, 3].map(isSettled)).toEqual([settled, false]);
  },
);

test('a dose without an answer says so while the card asks about a later one', async () => {
  for (const id of [1, 2]) alarmRang(id, new Date(2026, 2, 1).valueOf());
  network.answer(
    'GET drug-reminders',
    [1, 2].map((id) => reminder(id, '2026-03-05', [`${7 + id}`], 1, 'daily')),
  );
  await showScreen(QVPhrDrugs, {});
  expect(asked()).toContain('Drug 2');
  expect(screen.getByTestId('last_dose')).toHaveTextContent(/^Today 08:00 AM: Not answered in this app/);
});

test('the medicines of one hour are asked about together, and one by one for whoever has not taken all', async () => {
  const atTen = [1, 2, 3].map((id) => reminder(id, '2026-03-05', ['10']));
  network.answer('GET drug-reminders', [...atTen, reminder(4, '2026-03-05', ['11'])]);
  await showScreen(QVPhrDrugs, {});
  expect(asked()).toEqual(expect.arrayContaining(['Drug 1', 'Drug 2', 'Drug 3', '2 tablets each time']));
  await answerAs('Record all as taken: Drug 1, Drug 2, Drug 3, 10:00 AM');
  expect(recorded()).toHaveLength(3);
  expect(asked()).toContain('Drug 4');

  await press('Undo: Drug 2, 10:00 AM');
  await press('Undo: Drug 3, 10:00 AM');
  await press('One by one: Drug 2, Drug 3, 10:00 AM');
  await pass(1000);
  await press('Leave this dose out: Drug 2, 10:00 AM');
  // It is in sight that one is left, and a second tap doesn't answer for it.
  expect(card().getByLabelText('Leave this dose out: Drug 3, 10:00 AM')).toBeDisabled();
  await pass(3000);
  await answerAs('Record as taken: Drug 3, 10:00 AM');
  expect(recorded()).toEqual(expect.arrayContaining(['Skipped: Drug 2, 10:00 AM', `${took} 3, 10:00 AM`]));
});

test('a dose whose amount depends on the weekday names that of its day', async () => {
  const { drugReminderTimes, ...drug } = reminder(1, '2026-03-05', ['11'], 1, 'daily');
  const times = drugReminderTimes.map((one) => ({ ...one, quantity: '1, Thursday 0.5' }));
  network.answer('GET drug-reminders', [{ ...drug, drugReminderTimes: times }]);
  await showScreen(QVPhrDrugs, {});
  expect(asked()).toContain('Today Thursday · 11:00 AM · 1, Thursday 0.5');
});

test('of two medicines that come next, the one that was taken early is recorded alone', async () => {
  network.answer(
    'GET drug-reminders',
    [1, 2].map((id) => reminder(id, '2026-03-05', ['11'])),
  );
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken early: Drug 1, Drug 2, 11:00 AM');
  await press('Drug 1');
  await pass(3000);
  expect(recorded()).toEqual([expect.stringContaining(`${took} 1`)]);
  expect(asked()).toEqual(expect.arrayContaining(['Next dose', 'Drug 2']));
});

test('which of the last doses was taken is asked by their hours', async () => {
  for (const id of [1, 2]) alarmRang(id, new Date(2026, 2, 1).valueOf());
  jest.setSystemTime(new Date(2026, 2, 6, 7, 40));
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-06', ['8', '20'], 1, 'daily'),
    reminder(2, '2026-03-06', ['8'], 1, 'daily'),
  ]);
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken early: Drug 1, Drug 2, 08:00 AM');
  await press('Previous dose: Thursday 5\u00A0March · 08:00 PM · Drug 1');
  expect([1, 2].map((id) => answeredOf(id).length)).toEqual([1, 0]);
  // Nobody has said that it was taken at its hour.
  const sentAt = new Date(2026, 2, 6, 8).valueOf();
  expect(doseNotice({ reminderId: 1, sentAt }).body).toContain('recorded late: Today 07:40 AM');
});

test('a notice asks about its own dose, and one answer settles that of last night alone', async () => {
  jest.setSystemTime(new Date(2026, 2, 6, 0, 20));
  network.answer(
    'GET drug-reminders',
    ['23:30', '23:50'].map((time, place) => reminder(place + 1, '2026-03-06', [time], 1, 'daily')),
  );
  await showScreen(QVPhrDrugs, { reminderId: '1' });
  expect(asked()).toContain('Thursday 5\u00A0March · 11:30 PM · 1 tablet each time');
  await answerAs(`${record} 1, Thursday 5\u00A0March · 11:30 PM`);
  await answerAs(`${record} 2, Thursday 5\u00A0March · 11:50 PM`);
  expect(asked()).toEqual(['Next dose', 'Drug 1', 'Today 11:30 PM · 1 tablet each time']);

  // Who presses once more for the last dose doesn't silence the next one. Who has taken that early can say so.
  jest.setSystemTime(new Date(2026, 2, 6, 11));
  await pass(60_000);
  expect(card().queryAllByRole('button')).toEqual([]);
  jest.setSystemTime(new Date(2026, 2, 6, 23, 15));
  await pass(60_000);
  for (const [answer, next] of [
    [t('no'), 'Drug 1'],
    [t('yes'), 'Drug 2'],
  ] as const) {
    await press('Record as taken early: Drug 1, 11:30 PM');
    expect(alertText()).toBe('Was this dose taken?\nDrug 1, 11:30 PM');
    await press(answer);
    await pass(3000);
    expect(asked()).toContain(next);
  }
  const sentAt = new Date(2026, 2, 6, 23, 30).valueOf();
  expect(doseNotice({ reminderId: 1, title: 'Drug 1', sentAt })).toMatchObject({ isSettled: true });
});

test('nobody is asked about a dose from before the alarm was set, or after the last that was prescribed', async () => {
  const known = { ...reminder(1, '2026-03-05', ['9', '21'], 1, 'daily'), end_date: '2026-03-06' };
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 1 });
  network.answer('GET drug-reminders', [known]);
  const entry = { ...entryOf(known), prescribed: { days: 1, at: Date.now(), hasBegun: false } };
  await addReminder(withEnd(entry), 1);
  await showScreen(QVPhrDrugs, {});
  expect(asked()).toEqual(['Next dose', 'Drug 1', 'Today 09:00 PM · 1 tablet each time']);

  // The servers know the last day alone, and ring at its evening too.
  jest.setSystemTime(new Date(2026, 2, 6, 9, 5));
  await pass(60_000);
  await answerAs(`${record} 1, 09:00 AM`);
  expect(alertText()).toMatch(/^Drug 1: the alarm ended on Friday/);
  act(() => QVAlert.hide());
  await pass(1000);
  expect(asked()).toBeNull();
  const ofEvening = { reminderId: '1', title: 'Drug 1', sentAt: new Date(2026, 2, 6, 21).valueOf() };
  expect(doseNotice(ofEvening)).toMatchObject({
    // The medicine may be for life: only its alarm has ended.
    text: 'Drug 1: the alarm ended on Friday 6\u00A0March. Is this medicine still taken?',
    isSettled: true,
  });

  // Another phone lets it go on.
  const nextDay = { ...ofEvening, sentAt: new Date(2026, 2, 7, 9).valueOf() };
  expect(doseNotice(nextDay).isSettled).toBeUndefined();
  network.answer('GET drug-reminders', [{ ...known, end_date: '2026-03-09' }]);
  await act(readReminders);
  expect(asked()?.slice(0, 2)).toEqual(['Next dose', 'Drug 1']);
  expect(doseNotice(ofEvening).isSettled).toBeUndefined();
});

test('whoever changes an alarm is still asked about the dose that is due, and about none that never rang', async () => {
  const known = reminder(1, '2026-03-05', ['9', '21'], 1, 'daily');
  alarmWasSet('drugReminders', 1);
  jest.setSystemTime(new Date(2026, 2, 6, 9, 10));
  const [morning, evening] = known.drugReminderTimes;
  const changed = { ...known, drugReminderTimes: [morning, { ...evening, time: '8:30' }] };
  network.answer('GET drug-reminders', [known], [known], [changed]);
  network.answer('PUT drug-reminders/update-time/11', {});
  await reminderEditor(known as never)(entryOf(changed as never));
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.slice(0, 3)).toEqual([
    'This dose is due. Was it taken?',
    'Drug 1',
    'Today 09:00 AM · 1 tablet each time',
  ]);
  await answerAs(`${record} 1, 09:00 AM`);
  expect(asked()?.[0]).toBe('Next dose');
});

test.each([
  ['this phone', { name: 'Concor 5' }, 'Concor 2.5 · 1 tablet each time'],
  ['this phone', { quantity: '0.5' }, '1 tablet each time'],
  ['another phone', { quantity: '0.5' }, '1 tablet each time'],
  [
    'another phone, by deleting and adding it,',
    { id: 6, name: 'Concor 5' },
    'Concor 2.5 · 1 tablet each time',
  ],
])(
  'once %s has put a dose right that has rung, nobody takes it as it was, or as it is on top',
  async (phone, change, was) => {
    const of = ({ id = 1, name = 'Concor 2.5', quantity = '1' }) => {
      const alarm = reminder(id, '2026-03-05', ['9'], 1, 'daily');
      return {
        ...alarm,
        name,
        drugReminderTimes: alarm.drugReminderTimes.map((dose) => ({ ...dose, quantity })),
      };
    };
    const [known, changed] = [of({}), of(change)];
    network.answer('GET drug-reminders', [known], [changed]);
    network.answer('PUT drug-reminders/1', {});
    network.answer('PUT drug-reminders/update-time/10', {});
    jest.setSystemTime(new Date(2026, 2, 4, 12));
    alarmWasSet('drugReminders', 1);
    jest.setSystemTime(new Date(2026, 2, 5, 10));
    await readReminders();
    if (phone === 'this phone') {
      network.answer('GET drug-reminders/1', known);
      await reminderEditor(known as never)(entryOf(changed as never));
    }
    await showScreen(QVPhrDrugs, {});
    const { name, quantity } = { name: 'Concor 2.5', quantity: '1', ...change };
    expect(asked()?.slice(1, -4)).toEqual([
      name,
      expect.stringMatching(`^Today 09:00 AM · ${quantity} tablet`),
      `Before it was changed, this alarm said: ${was}. If this dose was taken like that, do not take it again.`,
    ]);
    const sentAt = new Date(2026, 2, 5, 9).valueOf();
    expect(doseNotice({ reminderId: changed.qvo_drug_reminder_id, sentAt })).toMatchObject({
      body: expect.stringContaining(`this alarm said: ${was}`),
    });
  },
);

test('an alarm that another phone has set asks about no dose from before it was known, unless it rang here', async () => {
  const known = reminder(1, '2026-03-05', ['9:30'], 1, 'daily');
  const added = reminder(6, '2026-03-06', ['10'], 1, 'daily');
  network.answer('GET drug-reminders', [known], [known, added]);
  await readReminders();
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.slice(0, 2)).toEqual(['This dose is due. Was it taken?', 'Drug 1']);
  await answerAs(`${record} 1, 09:30 AM`);
  expect(asked()?.slice(0, 2)).toEqual(['Next dose', 'Drug 1']);

  screen.unmount();
  await showScreen(QVPhrDrugs, { reminderId: '6', sentAt: new Date(2026, 2, 5, 10, 1).valueOf() });
  expect(asked()?.slice(0, 2)).toEqual(['This dose is due. Was it taken?', 'Drug 6']);

  // Its message has come, and the app is opened by its icon.
  screen.unmount();
  alarmRang(7, new Date(2026, 2, 5, 10, 5).valueOf());
  network.answer('GET drug-reminders', [
    known,
    added,
    reminder(7, '2026-03-06', ['9:40', '10:05'], 1, 'daily'),
  ]);
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.slice(0, 3)).toEqual([
    'This dose is due. Was it taken?',
    'Drug 7',
    'Today 10:05 AM · 7 tablets each time',
  ]);
});

test('a dose of tonight that was moved to an hour that has passed is still asked about', async () => {
  const known = reminder(1, '2026-03-05', ['9', '22'], 1, 'daily');
  const [morning, evening] = known.drugReminderTimes;
  const moved = { ...known, drugReminderTimes: [morning, { ...evening, time: '21:00' }] };
  alarmWasSet('drugReminders', 1);
  network.answer('GET drug-reminders', [known], [moved]);
  network.answer('PUT drug-reminders/update-time/11', {});
  jest.setSystemTime(new Date(2026, 2, 5, 21, 30));
  await show();
  await reminderEditor(known as never)(entryOf(moved as never));
  await pass(500);
  expect(alertText()).toMatch(/will not ring, as its time has passed: 09:00 PM/);
  screen.unmount();
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.[2]).toBe('Today 09:00 PM · 1 tablet each time');
});

test.each([
  ['taken at 11 PM and moved to 1 AM is not due again', '23:00', [5, 23, 10], '01:00', [6, 1, 0], true],
  [
    'taken at 1 AM and moved back to 11 PM is due that night',
    '01:00',
    [5, 1, 10],
    '23:00',
    [5, 23, 0],
    false,
  ],
] as const)('a daily dose that was %s', async (_, from, takenAt, to, ringsAt, isTaken) => {
  const moment = ([day, hour, minute]: readonly [number, number, number]) =>
    new Date(2026, 2, day, hour, minute);
  const known = reminder(2, '2026-03-05', [from], 1, 'daily');
  const moved = reminder(2, '2026-03-05', [to], 1, 'daily');
  network.answer('GET drug-reminders', [known]);
  network.answer('PUT drug-reminders/update-time/20', {});
  jest.setSystemTime(moment(takenAt));
  await readReminders();
  const at = new Date(2026, 2, 5, Number(from.slice(0, 2))).valueOf();
  keepAnswer('drugReminders', '2/20/2026-03-05', { at, isDone: true });
  await show();
  await reminderEditor(known as never)(entryOf(moved as never));
  await pass(500);
  expect(/once more/.test(alertText() ?? '')).toBe(isTaken);
  network.answer('GET drug-reminders', [moved]);
  await readReminders();
  const sentAt = moment(ringsAt).valueOf();
  jest.setSystemTime(sentAt);
  expect(Boolean(doseNotice({ reminderId: 2, title: 'Drug 2', sentAt }).isSettled)).toBe(isTaken);
});

test('a page that is still open from the notice of the morning asks about the dose of noon', async () => {
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['8', '14'], 1, 'daily')]);
  const hour = (...time: [number, number]) => new Date(2026, 2, 5, ...time);
  jest.setSystemTime(hour(8, 5));
  await showScreen(QVPhrDrugs, { reminderId: '1', sentAt: hour(8, 0).valueOf() });
  expect(asked()?.[2]).toMatch(/^Today 08:00 AM/);
  jest.setSystemTime(hour(14, 5));
  await pass(60_000);
  expect(asked()?.[2]).toMatch(/^Today 02:00 PM/);
});

test('the question about one kind of drops does not turn into that of the next one, which is named below it', async () => {
  network.answer(
    'GET drug-reminders',
    ['10:10', '10:20', '10:25'].map((time, place) => reminder(place + 1, '2026-03-05', [time], 1, 'daily')),
  );
  await showScreen(QVPhrDrugs, {});
  jest.setSystemTime(new Date(2026, 2, 5, 10, 20));
  await pass(60_000);
  expect(asked()?.slice(0, 4)).toEqual([
    ...['This dose is due. Was it taken?', 'Drug 1', 'Today 10:10 AM · 1 tablet each time'],
    'Also due by now:\nDrug 2, 10:20 AM',
  ]);
  await answerAs(`${record} 1, 10:10 AM`);
  expect(asked()?.slice(1, 4)).toEqual(['Drug 2', expect.stringMatching(/10:20/), expect.any(String)]);
});

test('a skipped dose that is moved to later is asked about when it rings, and no other before it', async () => {
  const [known, other] = ['9', '11'].map((time, place) =>
    reminder(place + 1, '2026-03-05', [time], 1, 'daily'),
  );
  const moved = reminder(1, '2026-03-05', ['12'], 1, 'daily');
  network.answer('GET drug-reminders', [known, other]);
  network.answer('PUT drug-reminders/update-time/10', {});
  const [nine, noon] = [9, 12].map((hour) => new Date(2026, 2, 5, hour).valueOf());
  keepAnswer('drugReminders', '1/10/2026-03-05', { at: nine ?? 0, isDone: false });
  const isSettled = (sentAt = 0) => doseNotice({ reminderId: 1, title: 'Drug 1', sentAt }).isSettled;
  // A slow line calls nobody to what was left out for a reason.
  expect(isSettled(nine)).toBe(true);
  await show();
  await reminderEditor(known as never)(entryOf(moved as never));
  await pass(500);
  screen.unmount();
  network.answer('GET drug-reminders', [moved, other]);
  jest.setSystemTime(new Date(2026, 2, 5, 12, 1));
  expect(isSettled(noon)).toBeUndefined();
  await showScreen(QVPhrDrugs, { reminderId: '1', sentAt: noon });
  expect(asked()?.slice(0, 2)).toEqual(['This dose is due. Was it taken?', 'Drug 1']);
});

test.each([
  ['west of home', 18, 'This dose is due. Was it taken?', /set for 08:00 PM/],
  ['east of home', 25, 'Next dose', /A dose was taken: Friday · 08:00 PM/],
])('%s an alarm that rings by the clock at home rings for its own dose', async (_, hour, title, body) => {
  const evening = new Date(2026, 2, 6, 20).valueOf();
  network.answer('GET drug-reminders', [reminder(1, '2026-03-06', ['8', '20'], 1, 'daily')]);
  jest.setSystemTime(evening);
  await readReminders();
  if (hour > 20) keepAnswer('drugReminders', '1/11/2026-03-06', { at: evening, isDone: true });
  const sentAt = new Date(2026, 2, 6, hour).valueOf();
  jest.setSystemTime(sentAt);
  expect(doseNotice({ reminderId: 1, title: 'Drug 1', sentAt }).body).toMatch(body);
  await showScreen(QVPhrDrugs, { reminderId: '1', sentAt });
  expect(asked()?.[0]).toBe(title);
});

test('an alarm that was moved asks about the last dose by the hour at which it rang', async () => {
  const known = reminder(1, '2026-03-05', ['9', '21'], 1, 'daily');
  const movedTo = (time: string) => ({
    ...known,
    drugReminderTimes: known.drugReminderTimes.map((dose, place) => (place === 1 ? { ...dose, time } : dose)),
  });
  alarmWasSet('drugReminders', 1);
  network.answer('PUT drug-reminders/update-time/11', {});
  jest.setSystemTime(new Date(2026, 2, 5, 23, 30));
  for (const [from, to] of [
    [known, movedTo('22:00')],
    [movedTo('22:00'), movedTo('20:00')],
  ] as const) {
    network.answer('GET drug-reminders', [from], [to]);
    await reminderEditor(from as never)(entryOf(to as never));
  }
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.[2]).toBe('Today 09:00 PM · 1 tablet each time');
  await answerAs(`${record} 1, 09:00 PM`);
  expect(recorded()).toEqual([`${took} 1, 09:00 PM · recorded: Today 11:30 PM`]);
});

test.each([
  ['fetched on the third day is taken for all its days', 2, false, '2026-03-09'],
  ['taken since its day ends five days after that', 2, true, '2026-03-07'],
  ['of which nobody has said since when it is taken has no end yet', 2, undefined, ''],
  ['that was over before an alarm was set gets none', 8, undefined, '2026-03-01'],
])('a medicine for five days %s', (_, daysAgo, hasBegun, lastDay) => {
  jest.setSystemTime(new Date(2026, 2, 5, 8));
  const entry = { ...entryOf(reminder(1, '2026-03-05', ['9'], 1, 'daily')), end_date: '' };
  const prescribed = { days: 5, at: new Date(2026, 2, 5 - daysAgo, 8).valueOf(), hasBegun };
  expect(withEnd({ ...entry, prescribed }).end_date).toBe(lastDay);
});

test('what the doctor said of a medicine stands with its dose and its alarm, and of two prescriptions the newer', async () => {
  const recommended = (trade_name: string, more: object) => ({
    recommendationInfo: { fda_drugs: { tags: [{ fdaDrug: { trade_name }, ...more }] } },
  });
  network.answer('GET consultations', [
    recommended('Cortimed', { special_instructions: 'At night' }),
    recommended('Drug 1', {
      ...{ frequency: 'upon need', relation_with_food: 'After food', special_instructions: 'Only for pain' },
    }),
    recommended('Drug 1', { special_instructions: 'Twice as much' }),
  ]);
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['9'], 1, 'daily')]);
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.[2]).toMatch(
    /1 tablet · \(A doctor wrote on .*As needed · After food · \(Only for pain\)/s,
  );
  expect(screen.getAllByText(/Only for pain/)).toHaveLength(2);
  expect(network.sent('GET consultations')).toMatchObject([{ 'filter[phr_id]': '1' }]);
});

test('a dose that was prescribed since then stands beside an alarm whose name was typed in Arabic, also without a line', async () => {
  const [insulin, tablets] = [reminder(2, '2026-03-05', ['9']), reminder(1, '2026-03-05', ['9'], 1, 'daily')];
  network.answer('GET drug-reminders', [insulin, { ...tablets, name: 'غلوكوريد' }]);
  network.answer('GET drug-commercials/search', [{ id: 7, name_ar: 'غلوكوريد', name_en: 'Glucorid' }]);
  const drug = { fdaDrug: { trade_name: 'Glucorid' }, dosage: '3', unit_of_dose: 'tablets' };
  const recommended_at = '2026-03-04 12:00:00';
  network.answer('GET consultations', [
    // Of something else.
    { consultation_id: 2, recommended_at: '2026-02-20 12:00:00' },
    {
      ...{ consultation_id: 1, recommended_at },
      recommendationInfo: { fda_drugs: { tags: [drug] }, fda_drug: { answer: { body: 'Stop Coumavar' } } },
    },
  ]);
  const isSaid = async () => {
    await showScreen(QVPhrDrugs, {});
    await pass(100);
    expect(asked()?.join('\n')).toMatch(
      /A doctor wrote on 4 March 2026: Glucorid\n3 tablets .*\nThe alarm still says: 1 tablet\n/,
    );
    expect(screen.getByText('A doctor wrote on 4 March 2026: Stop Coumavar')).toBeOnTheScreen();
  };
  await isSaid();
  screen.unmount();
  network.answer('GET drug-reminders', offline);
  network.answer('GET consultations', offline);
  network.answer('GET drug-commercials/search', silence);
  await isSaid();
});

test('a dose that rang before a doctor wrote is asked about as it rang, and what was written stands with the next one', async () => {
  const drug = { fdaDrug: { trade_name: 'Drug 1' }, dosage: '2', unit_of_dose: 'tablets' };
  const recommended_at = new Date(2026, 2, 5, 10).toISOString().slice(0, 19).replace('T', ' ');
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['9', '21'], 1, 'daily')]);
  network.answer('GET consultations', [
    { consultation_id: 1, recommended_at, recommendationInfo: { fda_drugs: { tags: [drug] } } },
  ]);
  await showScreen(QVPhrDrugs, {});
  await pass(100);
  expect(asked()?.slice(1, 3)).toEqual(['Drug 1', 'Today 09:00 AM · 1 tablet each time']);
  await answerAs(`${record} 1, 09:00 AM`);
  expect(asked()?.slice(2)).toEqual([
    expect.stringMatching(/^A doctor wrote on 5 March 2026: Drug 1\n2 tablets/),
    'Today 09:00 PM · The alarm still says: 1 tablet',
  ]);
});

const wrote = 'A doctor wrote on 4 March 2026: Drug 1\n';
const still = 'The alarm still says: ';

test.each<[string, string[][], [string, string][], string[]]>([
  [
    'that of the evening alone, where both were changed',
    [['20 units', '10 units']],
    [
      ['24', 'At morning'],
      ['12', 'At evening'],
    ],
    [`${wrote}12 units each time · Every evening`, `Today 07:00 PM · ${still}10 units`],
  ],
  [
    'nothing, where its alarm has both',
    [['24 units', '12 units']],
    [
      ['24', 'At morning'],
      ['12', 'At evening'],
    ],
    ['Today 07:00 PM · 12 units each time'],
  ],
  [
    'nothing, where two alarms ring for both',
    [['12 units'], ['12 units']],
    [['12', 'Two times daily']],
    ['Today 07:00 PM · 12 units each time'],
  ],
  [
    'that it is one a day now, where two alarms ring',
    [['12 units'], ['12 units']],
    [['12', 'Once daily']],
    [`${wrote}12 units each time · Once daily`, `Today 07:00 PM · ${still}12 units`],
  ],
])(
  'beside the evening dose of insulin stands of what a doctor has prescribed: %s',
  async (_, alarms, entries, said) => {
    jest.setSystemTime(new Date(2026, 2, 5, 19, 5));
    const hours = ['07:00', '19:00'];
    network.answer(
      'GET drug-reminders',
      alarms.map((quantities, place) => {
        const alarm = reminder(
          place + 1,
          '2026-03-05',
          alarms.length > 1 ? hours.slice(place, place + 1) : hours,
        );
        const doses = alarm.drugReminderTimes.map((dose, row) => ({ ...dose, quantity: quantities[row] }));
        return { ...alarm, name: 'Drug 1', frequency: 'daily', drugReminderTimes: doses };
      }),
    );
    const tags = entries.map(([dosage, frequency]) => ({
      ...{ fdaDrug: { trade_name: 'Drug 1' }, dosage, unit_of_dose: 'units', frequency },
    }));
    network.answer('GET consultations', [
      {
        consultation_id: 1,
        recommended_at: '2026-03-04 12:00:00',
        recommendationInfo: { fda_drugs: { tags } },
      },
    ]);
    for (const id of [1, 2]) alarmRang(id, new Date(2026, 2, 1).valueOf());
    await showScreen(QVPhrDrugs, {});
    await pass(100);
    expect(asked()?.slice(2, -3)).toEqual(said);
  },
);

test('what rings as before a doctor has written is named beside it, also once a dose was taken since', async () => {
  const [rash, ofJanuary, anew, unknown] = [1, 2, 3, 6];
  const asBefore = () =>
    screen.queryAllByTestId('alarms_as_before').map((row) => within(row).getByText(/./).props.children);
  network.answer('GET consultations', [
    { consultation_id: rash, recommended_at: '2026-03-05 04:00:00' },
    { consultation_id: ofJanuary, recommended_at: '2026-01-05 04:00:00' },
  ]);
  alarmWasSet('drugReminders', anew);
  network.answer(
    'GET drug-reminders',
    [1, 2, anew, unknown].map((id) => reminder(id, '2026-03-05', ['10'], 1, 'daily')),
  );
  await showScreen(QVPhrDrugs, {});
  expect(asBefore()).toEqual([
    expect.stringMatching(/^A doctor wrote on 5.March.2026.*\nDrug 1, Drug 2, Drug 6$/),
  ]);
  answerDose('drugReminders', { key: '1/10/2026-03-05', at: dayjs(), name: 'Drug 1', reminderId: 1 }, true);
  answerDose('drugReminders', { key: '2/20/2026-03-05', at: dayjs(), name: 'Drug 2', reminderId: 2 }, false);
  await pass(100);
  expect(asBefore()).toEqual([expect.stringMatching(/\nDrug 1, Drug 2, Drug 6$/)]);
  for (const step of ['alarms_as_before', "Show doctor's recommendation"]) await press(step);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVConsultationDetails',
    params: { consultationId: rash },
  });
  await showScreen(QVPhrDrugs, {});
  const due = asked();
  for (const step of ['alarms_as_before', 'Yes, it stays as it is']) await press(step);
  await pass(1000);
  expect([asBefore(), asked()]).toEqual([[], due]);
});

test('each medicine says whether its last dose was taken, until the next one is due', async () => {
  const last = () =>
    screen.queryAllByTestId('last_dose').map((row) => within(row).getByText(/M: /).props.children);
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-05', ['9'], 1, 'weekly'),
    reminder(2, '2026-03-05', ['10'], 1, 'weekly'),
    // This phone reads of it only now, and another one may have rung.
    reminder(6, '2026-03-05', ['10'], 1, 'weekly'),
  ]);
  jest.setSystemTime(new Date(2026, 2, 5, 8));
  alarmWasSet('drugReminders', 1);
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await showScreen(QVPhrDrugs, {});
  await answerAs(`${record} 2, 10:00 AM`);
  expect(last()).toEqual([]);

  jest.setSystemTime(new Date(2026, 2, 11, 8, 50));
  await pass(60_000);
  expect(last()).toEqual([
    'Thursday 5\u00A0March · 09:00 AM: Not answered in this app',
    'Thursday 5\u00A0March · 10:00 AM: Taken',
  ]);
  await press('Record as taken, Thursday 5\u00A0March · 09:00 AM: Drug 1');
  await press('Only now');
  await pass(500);
  await pass(3000);
  await press('Undo: Drug 2, Thursday 5\u00A0March · 10:00 AM');
  expect(last()).toEqual([
    'Thursday 5\u00A0March · 09:00 AM: Taken · recorded: Today 08:51 AM',
    'Thursday 5\u00A0March · 10:00 AM: Not answered in this app',
  ]);

  jest.setSystemTime(new Date(2026, 2, 12, 9, 30));
  await pass(60_000);
  expect(last()).toEqual(['Thursday 5\u00A0March · 10:00 AM: Not answered in this app']);
  // Pressed in the evening, its notice asks for no second one.
  jest.setSystemTime(new Date(2026, 2, 12, 20));
  screen.unmount();
  await showScreen(QVPhrDrugs, { reminderId: '1' });
  expect(asked()?.slice(0, 2)).toEqual(['Was this dose taken?', 'Drug 1']);
});

test('a forgotten dose is recorded by its day, and a second tap answers for no other', async () => {
  for (const id of [1, 2]) alarmWasSet('drugReminders', id);
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-06', ['9', '21'], 1, 'daily'),
    reminder(2, '2026-03-06', ['21'], 1, 'daily'),
  ]);
  jest.setSystemTime(new Date(2026, 2, 6, 15, 30));
  await showScreen(QVPhrDrugs, {});
  const buttons = () => screen.getAllByLabelText(/^(Record as taken,|Undo)/);
  const [ofToday, ofLastNight] = [
    'Record as taken, Today 09:00 AM: Drug 1',
    'Record as taken, Thursday 5\u00A0March · 09:00 PM: Drug 2',
  ];
  expect(buttons().map((button) => button.props.accessibilityLabel)).toEqual([ofToday, ofLastNight]);
  await press(ofToday);
  await press('About its time: Today 09:00 AM');
  await pass(500);
  await pass(1000);
  for (const button of buttons()) expect(button).toBeDisabled();
  await pass(2000);
  await press(ofLastNight);
  await press('Only now');
  await pass(500);
  // Who answers for the whole day gave this morning's at its hour.
  expect(screen.getAllByText(/M: Taken/).map(({ props }) => / recorded: /.test(props.children))).toEqual([
    false,
    true,
  ]);
  jest.setSystemTime(new Date(2026, 2, 6, 21, 1));
  await pass(60_000);
  expect(card().getByLabelText('Record all as taken: Drug 1, Drug 2, 09:00 PM')).toBeTruthy();
});

test('a question about the dose of one day that is answered on the next is asked anew, and warns of a second dose', async () => {
  alarmWasSet('drugReminders', 1);
  network.answer('GET drug-reminders', [reminder(1, '2026-03-06', ['9'], 1, 'daily')]);
  jest.setSystemTime(new Date(2026, 2, 6, 21, 30));
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken, Today 09:00 AM: Drug 1');
  jest.setSystemTime(new Date(2026, 2, 7, 9, 5));
  await press('About its time: Today 09:00 AM');
  await pass(500);
  expect(screen.getByText('About its time: Friday 6\u00A0March · 09:00 AM')).toBeTruthy();
  await press('Only now');
  await pass(60_000);
  expect(asked()?.join()).toMatch(/This dose is due.*recorded late: Today 09:05 AM/);
});

test('a dose that was forgotten last night can still be recorded when that of the morning was', async () => {
  alarmWasSet('drugReminders', 1);
  network.answer('GET drug-reminders', [reminder(1, '2026-03-06', ['8', '20'], 1, 'daily')]);
  jest.setSystemTime(new Date(2026, 2, 6, 8, 5));
  await showScreen(QVPhrDrugs, {});
  await answerAs(`${record} 1, 08:00 AM`);
  await press('Record as taken, Thursday 5\u00A0March · 08:00 PM: Drug 1');
  expect(screen.getByText(/08:00 PM: Taken/)).toBeTruthy();
});

test('who takes three doses a day can record each of them at night', async () => {
  alarmWasSet('drugReminders', 1);
  network.answer('GET drug-reminders', [reminder(1, '2026-03-07', ['8', '14', '20'], 1, 'daily')]);
  jest.setSystemTime(new Date(2026, 2, 6, 22));
  await showScreen(QVPhrDrugs, {});
  // Who answers nothing is not shown three questions.
  expect(screen.queryByTestId('last_dose')).toBeNull();
  await answerAs(`${record} 1, 08:00 PM`);
  for (const hour of ['02:00 PM', '08:00 AM']) {
    await press(`Record as taken, Today ${hour}: Drug 1`);
    await pass(3000);
  }
  expect(screen.getAllByText(/M: Taken/)).toHaveLength(2);
});

test('a dose of the strength that the alarm had before is told with its name', async () => {
  const former = { key: '1/99/2026-03-05', at: dayjs(new Date(2026, 2, 5, 10)), reminderId: 1 };
  answerDose('drugReminders', { ...former, name: 'Drug 1 50 mg' }, true);
  network.answer('GET drug-reminders', [reminder(1, '2026-04-05', ['10'])]);
  jest.setSystemTime(new Date(2026, 2, 20, 9));
  await showScreen(QVPhrDrugs, {});
  expect(screen.getByTestId('last_dose')).toHaveTextContent(/^Drug 1 50 mg.*10:00 AM: Taken/);
});

test('who answers one of many doses sees each that was missed just before it', async () => {
  alarmWasSet('drugReminders', 1);
  network.answer('GET drug-reminders', [reminder(1, '2026-03-07', ['14', '16', '18'], 1, 'daily')]);
  jest.setSystemTime(new Date(2026, 2, 6, 18, 5));
  await showScreen(QVPhrDrugs, {});
  await answerAs(`${record} 1, 06:00 PM`);
  expect(screen.getAllByText(/M: No answer|M: Not answered/)).toHaveLength(2);
});

test('a monthly dose that was taken is told after the servers have named the next one', async () => {
  network.answer(
    'GET drug-reminders',
    [reminder(1, '2026-03-05', ['10'])],
    [reminder(1, '2026-04-05', ['10']), reminder(2, '2026-04-05', ['10'])],
  );
  await showScreen(QVPhrDrugs, {});
  await answerAs(`${record} 1, 10:00 AM`);
  screen.unmount();
  jest.setSystemTime(new Date(2026, 2, 20, 9));
  await showScreen(QVPhrDrugs, {});
  expect(screen.getByTestId('last_dose')).toHaveTextContent(/Thursday 5.March · 10:00 AM: Taken/);
});

test.each([
  ['monthly', '2026-04-05', null],
  ['weekly', null, '2026-03-08'],
])('a %s dose is asked about once the servers name %j as the next day', async (often, next, end_date) => {
  const [before, now] = ['2026-03-05', next].map((day) => ({
    ...reminder(2, day ?? '', ['10', '18'], 1, often),
    end_date,
  }));
  network.answer('GET drug-reminders', [before], [now]);
  await readReminders();
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.slice(0, 2)).toEqual(['This dose is due. Was it taken?', 'Drug 2']);
  await answerAs(`${record} 2, 10:00 AM`);
  expect(asked()?.[2]).toMatch(/^Today 06:00 PM/);
});

test('a monthly dose that is due stays so while its alarm is changed for the next months', async () => {
  const [last, known] = ['2026-03-05', '2026-04-05'].map((day) => reminder(2, day, ['10'])) as [never, never];
  const changed = reminder(2, '2026-04-05', ['9']);
  network.answer('GET drug-reminders', [last], [known]);
  network.answer('PUT drug-reminders/update-time/20', {});
  await readReminders();
  await readReminders();
  await reminderEditor(known)(entryOf(changed));
  network.answer('GET drug-reminders', [changed]);
  await showScreen(QVPhrDrugs, {});
  expect(asked()?.slice(0, 3)).toEqual([
    expect.stringMatching(/due/),
    'Drug 2',
    expect.stringMatching(/^Today 10/),
  ]);
});

test('a monthly dose that was missed stands there until the next one, and can be recorded late', async () => {
  network.answer(
    'GET drug-reminders',
    [reminder(1, '2026-03-05', ['7'])],
    [reminder(1, '2026-04-05', ['7'])],
  );
  jest.setSystemTime(new Date(2026, 2, 5, 6));
  alarmWasSet('drugReminders', 1);
  await showScreen(QVPhrDrugs, {});
  screen.unmount();
  jest.setSystemTime(new Date(2026, 2, 25, 9));
  await showScreen(QVPhrDrugs, {});
  expect(screen.getByTestId('last_dose')).toHaveTextContent(/Thursday 5.March · 07:00 AM: /);
  await press('Record as taken, Thursday 5\u00A0March · 07:00 AM: Drug 1');
  await press('Only now');
  await pass(500);
  expect(screen.getByTestId('last_dose')).toHaveTextContent(/Thursday 5.March · 07:00 AM: Taken/);
});

test.each([
  ['monthly', '2026-04-04', null],
  ['weekly', '', '2026-03-08'],
])(
  'the notice of a %s dose still asks about it the next morning, when the servers name %j',
  async (often, next, end_date) => {
    const all = [1, 2].map((id) => ({ ...reminder(id, next, ['20'], 1, often), end_date }));
    network.answer('GET drug-reminders', all);
    const sentAt = new Date(2026, 2, 4, 20).valueOf();
    await showScreen(QVPhrDrugs, { reminderId: '2', sentAt });
    expect(asked()?.slice(0, 2)).toEqual(['Was this dose taken?', 'Drug 2']);
    await answerAs(`${record} 2, Wednesday 4\u00A0March · 08:00 PM`);
    expect(recorded()).toHaveLength(1);
  },
);

test.each([2, 4])(
  'a notice from %d March asks about no dose between its own and the one that is due',
  async (day) => {
    network.answer(
      'GET drug-reminders',
      [1, 2].map((id) => reminder(id, '2026-03-05', ['10', '22'], 1, 'daily')),
    );
    await showScreen(QVPhrDrugs, { reminderId: '2', sentAt: new Date(2026, 2, day, 10, 1).valueOf() });
    expect(asked()).toContain('Today 10:00 AM');
  },
);

test.each([
  ['doses', QVPhrDrugs, `${record} 1, 09:00 AM`],
  ['feedings', QVLactationAlarms, 'Record as finished: Breastfeeding, 09:00 AM'],
] as const)('without a line the last known %s are there, and said to be so', async (_, Screen, button) => {
  const own = { phr: { phr_id: 1 } };
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['9'], 1, 'daily')], offline);
  network.answer('GET lactation-reminders', [{ id: 1, time: '09:00:00', status: 1 }], offline);
  await showScreen(Screen, own);
  expect(screen.queryByText(/no connection/)).toBeNull();
  screen.unmount();
  jest.setSystemTime(new Date(2026, 2, 7, 9, 30));
  await showScreen(Screen, own);
  expect(screen.getByText(/no connection. This is how it stood on Thursday 5\sMarch/)).toBeTruthy();
  expect(card().getByLabelText(button)).toBeTruthy();

  screen.unmount();
  await handOn();
  await showScreen(Screen, own);
  expect(screen.queryByText(/Drug 1|Breastfeeding/)).toBeNull();
});

test('the page stays with whom it was opened for, and names the others whose dose is due', async () => {
  await handOn();
  await signIn({
    ...family,
    phrs: [
      { ...sister, name: 'Lina' },
      { ...baby, name: 'Omar' },
    ],
  });
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-05', ['10:05'], sister.phr_id),
    reminder(2, '2026-03-05', ['10:10'], baby.phr_id),
  ]);
  await showScreen(QVPhrDrugs, {});
  expect(screen.getByText(/^Lina · Drug 1, 10:05 AM\sDue, and not recorded/)).toBeTruthy();
  await press(`due_${baby.phr_id}`);
  await answerAs('Record as taken: Omar · Drug 2, 10:10 AM');
  expect([asked(), recorded()]).toEqual([null, ['Took the medication: Omar · Drug 2, 10:10 AM']]);
  // Who has pressed a notice takes what stands on top.
  expect(screen.getAllByTestId(/^(answered|due_3)$/).map(({ props }) => props.testID)).toEqual([
    'answered',
    'due_3',
  ]);
  await press('child_1');
  await pass(1000);
  // Who has none is told of all: they set them, and would add the same once more.
  expect(screen.queryAllByTestId(/^due_/)).toHaveLength(2);
  await press('Add reminder');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit', params: { phr_id: 1 } });
});

test('a child’s dose that is due stands above its mother’s next one, and below the one that she is to take', async () => {
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-05', ['20'], 1, 'daily'),
    reminder(2, '2026-03-05', ['10:10'], sister.phr_id, 'daily'),
  ]);
  await showScreen(QVPhrDrugs, {});
  const order = () => screen.getAllByTestId(/^due_/).map(({ props }) => props.testID);
  expect(order()).toEqual(['due_3', 'due_card']);
  jest.setSystemTime(new Date(2026, 2, 5, 20, 1));
  await pass(60_000);
  expect(order()).toEqual(['due_card', 'due_3']);
});

test('whoever has no reminders finds those of the family, and adds one for whom it is', async () => {
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['12'], sister.phr_id)]);
  await showScreen(QVPhrDrugs, {});
  expect(screen.getByText('Add medicines for reminders')).toBeTruthy();
  await press(`child_${sister.phr_id}`);
  await pass(1000);
  expect(asked()).toContain('Drug 1');
  await press(`child_${baby.phr_id}`);
  await pass(1000);
  await press('Add reminder');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit', params: { phr_id: baby.phr_id } });
});

test.each([
  ['a relative', 'main', [], 'medicineOfAnother', undefined],
  [
    "a father's wife, in the edition that lists only her beside the children",
    'pregnancy',
    [baby],
    'medicineOfWife',
    3,
  ],
] as const)(
  '%s who is added for their medicine is the one who gets it',
  async (_, edition, phrs, label, relation) => {
    await handOn();
    speak(edition === 'main' ? 'en' : 'ar', edition);
    await signIn({ ...family, gender: 'male', phrs: [...phrs] });
    network.answer('GET drug-reminders', []);
    await showScreen(QVPhrDrugs, {});
    await press(t(label));
    const { refreshData, phr } = (openScreens().at(-1)?.params ?? {}) as {
      refreshData: (added: object) => void;
      phr?: PhrPerson;
    };
    expect(phr?.phr_relation_type_id).toBe(relation);
    goBack();
    act(() => refreshData(sister));
    await pass(1000);
    await press(t('drugReminderAddReminderCTA'));
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit', params: { phr_id: sister.phr_id } });
  },
);

test('whom the edition lists nowhere else still stands among the medicines that ring for them', async () => {
  const father = { phr_id: 8, phr_relation_type_id: 1 };
  const uncle = { phr_id: 9, phr_relation_type_id: 9 };
  await signIn({ myPhr: { phr_id: 1 }, phrs: [], unlisted: [father, uncle] });
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['12'], father.phr_id)]);
  await showScreen(QVPhrDrugs, {});
  expect(screen.queryByTestId(`child_${uncle.phr_id}`)).toBeNull();
  await press(`child_${father.phr_id}`);
  await pass(1000);
  expect(asked()).toContain('Drug 1');
});

test('a phone that got its reminders from another one says once that it will stay silent', async () => {
  const ask = jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  network.answer('GET drug-reminders', []);
  await showScreen(QVPhrDrugs, {});
  expect(ask).not.toHaveBeenCalled();
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['20:00:00'])]);
  for (const isTold of [true, false]) {
    await showScreen(QVPhrDrugs, {});
    expect(alertText()?.includes(t('medicinesAreSilent')) ?? false).toBe(isTold);
    if (isTold) await press(t('notNow'));
  }
});

test('a phone that will not ring for the medicines says so by itself, again once a dose has passed unanswered', async () => {
  const ask = jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  const isTold = async () => {
    tellOfSilence();
    await pass(2000);
    const text = alertText();
    if (text) await press(t('notNow'));
    return text?.includes(t('medicinesAreSilent')) ?? false;
  };
  await show();
  network.answer('GET drug-reminders', [{ ...reminder(1, '', ['21:00']), end_date: '2026-02-28' }]);
  expect(await isTold()).toBe(false);
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['20:00:00'])]);
  expect([await isTold(), await isTold()]).toEqual([true, false]);
  jest.setSystemTime(new Date(2026, 2, 5, 20, 30));
  expect(await isTold()).toBe(false);
  jest.setSystemTime(new Date(2026, 2, 6, 8));
  expect([await isTold(), await isTold()]).toEqual([true, false]);
  ask.mockResolvedValueOnce(true);
  expect([await isTold(), await isTold()]).toEqual([false, true]);
});

test('an Android phone on which no alarm has rung for a day says so once, until one rings again', async () => {
  jest.replaceProperty(device, 'os', 'android');
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['20:00:00'], 1, 'daily')]);
  await show();
  const isTold = async (day: number, hour: number) => {
    jest.setSystemTime(new Date(2026, 2, day, hour));
    tellOfSilence();
    await pass(2000);
    const text = alertText();
    if (text) await press(t('notNow'));
    // Where the power is away each morning, no setting of the phone helps.
    return (text?.includes(t('medicineDidNotRing')) && text.includes(t('alarmsNeedLine'))) ?? false;
  };
  const ring = (day: number, minutesLate = 0) => {
    jest.setSystemTime(new Date(2026, 2, day, 20, minutesLate));
    alarmRang(1, new Date(2026, 2, day, 20).valueOf());
  };
  alarmWasSet('drugReminders', 1);
  expect([await isTold(5, 21), await isTold(6, 19), await isTold(8, 21)]).toEqual([false, true, false]);
  ring(9);
  expect([await isTold(9, 21), await isTold(10, 19)]).toEqual([false, false]);
  // It came as the app was opened.
  ring(10, 50);
  expect(await isTold(10, 21)).toBe(true);
});

test('who leaves a form for another app and comes back has the alarms read no more often for it', async () => {
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['20:00:00'])]);
  await show();
  navigate('QVSettingVC');
  for (let times = 0; times < 3; times += 1) tellOfSilence();
  await pass(5000);
  goBack();
  await pass(2000);
  expect(network.sent('GET drug-reminders')).toHaveLength(2);
});

test('what the app asks by itself at its start rests on one reading of the alarms', async () => {
  network.answer('GET drug-reminders', [{ ...reminder(1, '', ['9']), end_date: '2026-03-04' }]);
  await show();
  tellOfSilence();
  askAboutEnded();
  await pass(1000);
  expect(alertText()).toMatch(/the alarm ended/);
  expect(network.sent('GET drug-reminders')).toHaveLength(1);
});

test('an alarm that ended lately asks whether its medicine is still taken, until that was answered', async () => {
  const ended = (id: number, end_date: string, name = `Drug ${id}`) => ({
    ...reminder(id, '', ['9']),
    end_date,
    name,
  });
  network.answer('GET drug-reminders', [
    ended(1, '2025-12-02'),
    ended(2, '2026-03-03', 'Folina'),
    { ...reminder(3, '2026-03-06', ['9']), name: 'Folina' },
    ended(4, '2026-01-03'),
    // Her sister's, and the same medicine on another weekday.
    { ...ended(7, '2026-03-03', 'Drug 4'), phr_id: 3 },
    ended(8, '2026-03-03', 'Drug 4'),
    ended(9, '2026-03-03'),
  ]);
  const phrDrugs = [2, 4].map((id) => ({ phr_drug_id: id, drug_name: `Drug ${id}` }));
  network.answer('GET phrs/1', { phr_id: 1, phrDrugs });
  await show();
  const ask = async () => {
    askAboutEnded();
    await pass(1000);
    return alertText();
  };
  expect(await ask()).toMatch(/^Drug 4: the alarm ended on Saturday 3\sJanuary/);
  act(() => QVAlert.hide());
  await pass(1000);
  expect(await ask()).toBeUndefined();
  jest.setSystemTime(new Date(2026, 2, 6, 8));
  expect(await ask()).toMatch(/^Drug 4: the alarm/);
  // Each has its own answer.
  for (const next of [/^Drug 4: .*3\sMarch/, /^Drug 9: /, undefined]) {
    await press('It goes on after a break');
    await pass(5000);
    if (next) expect(alertText()).toMatch(next);
  }
  expect([await ask(), openScreens()]).toEqual([undefined, []]);
  jest.setSystemTime(new Date(2026, 2, 7, 8));
  expect(await ask()).toMatch(/^Drug 4: the alarm/);
  // So that the family's other phones find nothing to ask about.
  for (const id of [4, 7, 8, 9]) network.answer(`DELETE drug-reminders/${id}`, status(204));
  network.answer('GET drug-reminders', []);
  await press('No, delete the alarm');
  await pass(1000);
  const deleted = network.operations().filter((operation) => operation.startsWith('DELETE'));
  expect(deleted).toEqual(['DELETE drug-reminders/4', 'DELETE drug-reminders/8']);
  expect(alertText()).toMatch(/Delete Drug 4.* from the medical record/);
  await press('Still taken: keep it in the record');
  await pass(1000);
  expect(await ask()).toBeUndefined();

  // A prescription's end on one day, and each is asked about.
  network.answer('GET drug-reminders', [ended(5, '2026-03-03'), ended(6, '2026-03-03')]);
  await ask();
  for (const name of ['Drug 5', 'Drug 6']) {
    expect(alertText()).toContain(`${name}: the alarm`);
    await press('Yes, extend the alarm');
    await pass(5000);
    expect([openScreens(), alertText()]).toMatchObject([[{ name: 'QVDrugsAddEdit' }], undefined]);
    goBack();
    await pass(5000);
  }
  expect(await ask()).toBeUndefined();
});

test('whoever has a new strength of a medicine is asked whether the old one is taken with it, and only once', async () => {
  const old = { ...reminder(1, '2026-03-04', ['20:00'], 1, 'daily'), name: 'Warfarr 5' };
  const ended = { ...old, end_date: '2026-03-04' };
  const now = { ...reminder(2, '2026-03-05', ['20:00'], 1, 'daily'), name: 'Warfarr 3' };
  network.answer('GET drug-reminders', [ended, now]);
  network.answer('GET drug-reminders/1', ended);
  network.answer('PUT drug-reminders/1', {});
  await show();
  askAboutEnded();
  await pass(1000);
  expect(alertText()).toMatch(/^Warfarr 5: the alarm ended on .*together with Warfarr 3\?.*8:00\sPM/s);
  await press('Yes, both are taken');
  await pass(1000);
  const extend = async (params?: object) => {
    await showScreen(QVDrugsAddEdit, params as never);
    await pass(500);
    await press('stopKind');
    await press('No stop date');
    await press(t('save'));
    await pass(500);
  };
  const { params } = openScreens().at(-1) ?? {};
  // From the list, nobody has said so.
  await extend({ mode: 'edit', item: ended });
  expect(alertText()).toMatch(/^Another alarm rings for Warfarr 3/);
  await press('Back');
  expect(network.sent('PUT drug-reminders/1')).toEqual([]);
  await extend(params);
  expect(network.sent('PUT drug-reminders/1')).toMatchObject([{ end_date: null }]);
});

test.each([
  [
    'hour',
    'daily',
    '19:00',
    /^Insuvar · 07:00\sPM.*Daily.*: this alarm ended on .*dose still taken\?.*07:30\sAM/s,
  ],
  ['weekday', 'weekly', '07:30', /^Insuvar · 07:30\sAM.*Weekly.*: this alarm ended on .*dose still taken/s],
])('once the alarm of one %s goes on, that of the next is asked about', async (_, pace, hour, question) => {
  const alarm = (id: number, time: string) => ({
    ...{ ...reminder(id, '', [time], 1, pace), name: 'Insuvar' },
    end_date: '2026-03-04',
  });
  const [first, second] = [alarm(1, '07:30'), alarm(2, hour)];
  const extended = { ...first, next_reminder: '2026-03-06', end_date: null };
  network.answer('GET drug-reminders', [first, second]);
  await show();
  askAboutEnded();
  await pass(1000);
  expect(alertText()).toMatch(/^Insuvar: the alarm ended/);
  await press('Yes, extend the alarm');
  // Left as it was, it is enough for this day.
  act(goBack);
  await pass(10_000);
  expect(alertText()).toBeUndefined();
  network.answer('GET drug-reminders', [extended, second]);
  network.answer('DELETE drug-reminders/2', status(204));
  askAboutEnded();
  await pass(1000);
  expect(alertText()).toMatch(question);
  await press('No, delete the alarm');
  await pass(1000);
  expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual(['DELETE drug-reminders/2']);
});

test.each([
  ['waits for that of the evening, which ends with it', '2026-03-05', undefined],
  ['is asked about where that of the evening goes on', null, /^Insuvar.*10:00\sAM.*dose still taken/s],
])('the last dose of a morning’s alarm %s', async (_, end_date, question) => {
  const [morning, evening] = ['10:00', '20:00'].map((time, place) => ({
    ...{ ...reminder(place + 1, '', [time], 1, 'daily'), name: 'Insuvar' },
    end_date: '2026-03-05',
  }));
  network.answer('GET drug-reminders', [morning, { ...evening, end_date }]);
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken: Insuvar, 10:00 AM');
  await pass(4000);
  if (question) expect(alertText()).toMatch(question);
  else expect(alertText()).toBeUndefined();
});

test('a second tap on the "no" to one ended alarm deletes no other, and what was deleted is said', async () => {
  const ended = [1, 2].map((id) => ({ ...reminder(id, '', ['9']), end_date: '2026-03-04' }));
  network.answer('GET drug-reminders', ended, ended.slice(1));
  for (const id of [1, 2]) network.answer(`DELETE drug-reminders/${id}`, status(204));
  await show();
  askAboutEnded();
  await pass(1000);
  await press('No, delete the alarm');
  await pass(2000);
  expect(alertText()).toBeUndefined();
  expect(screen.getByText('Deleted: Drug 1')).toBeTruthy();
  await pass(3000);
  expect(alertText()).toMatch(/^Drug 2: the alarm/);
});

test('a "no" that comes after another phone has extended the alarm deletes it no more', async () => {
  const ended = [1, 2].map((id) => ({ ...reminder(id, '', ['9']), end_date: '2026-03-04' }));
  network.answer('GET drug-reminders', ended.slice(1), [{ ...ended[1], end_date: '2026-04-04' }]);
  network.answer('DELETE drug-reminders/2', status(204));
  await show();
  askAboutEnded();
  await pass(1000);
  await press('No, delete the alarm');
  await pass(1000);
  expect(alertText()).toMatch(/^This alarm was changed on another phone.*Drug 2.*4 April/s);
  expect(network.sent('DELETE drug-reminders/2')).toEqual([]);
});

test("after a medicine's last dose somebody who opens the app only when it rings is asked whether it goes on", async () => {
  const ending = (id: number, ...times: string[]) => ({
    ...reminder(id, '', times, 1, 'daily'),
    end_date: '2026-03-05',
  });
  const other = { ...ending(2, '10:00', '20:00'), name: 'Folina' };
  network.answer('GET drug-reminders', [ending(1, '10:10'), other]);
  await showScreen(QVPhrDrugs, {});
  await press('Record as taken: Folina, 10:00 AM');
  await pass(4000);
  // Who deleted its alarm now would never record the last dose.
  expect(alertText()).toBeUndefined();
  await press(`${record} 1, 10:10 AM`);
  await pass(1000);
  expect(alertText()).toMatch(/^Drug 1: the alarm ended on Thursday/);
  await press('Yes, extend the alarm');
  await pass(1000);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugsAddEdit',
    params: { item: { name: 'Drug 1' } },
  });
});

test.each([
  ['is followed by the question about the record', 'Drug 1', /Delete Drug 1 from the medical record/],
  ['is all where the record tells that day', 'Drug 1 · Until 5 March 2026', undefined],
])('a "no" to a medicine on its last day %s', async (_, drug_name, asked) => {
  const ending = { ...reminder(1, '', ['10:00'], 1, 'daily'), end_date: '2026-03-05' };
  network.answer('GET drug-reminders', [ending]);
  network.answer('DELETE drug-reminders/1', status(204));
  network.answer('GET phrs/1', { phr_id: 1, phrDrugs: [{ phr_drug_id: 1, drug_name }] });
  await showScreen(QVPhrDrugs, {});
  await press(`${record} 1, 10:00 AM`);
  await pass(1000);
  await press('No, delete the alarm');
  await pass(1000);
  if (asked) expect(alertText()).toMatch(asked);
  else expect(alertText()).toBeUndefined();
});

test('who records a dose while the app is about to ask of ended alarms is asked once about each', async () => {
  const ended = [1, 2].map((id) => ({ ...reminder(id, '', ['9']), end_date: '2026-03-04' }));
  network.answer('GET drug-reminders', [...ended, { ...reminder(3, '2026-03-05', ['10']), name: 'Folina' }]);
  await showScreen(QVPhrDrugs, {});
  askAboutEnded();
  await press('Record as taken: Folina, 10:00 AM');
  const names: (string | undefined)[] = [];
  for (let step = 0; step < 30; step++) {
    await pass(500);
    if (!alertText()) continue;
    names.push(alertText()?.slice(0, 6));
    await press('Yes, extend the alarm');
    await pass(1000);
    // Out of the form, and of the list.
    act(goBack);
    act(goBack);
  }
  expect(names).toEqual(['Drug 1', 'Drug 2']);
});

test('an alarm that goes on after its last day needs a new one', async () => {
  const ending = { ...reminder(1, '', ['9'], 1, 'daily'), end_date: '2026-03-05' };
  network.answer('GET drug-reminders', [ending]);
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: ending as never, isTaken: true });
  await pass(500);
  await press(t('save'));
  await pass(1000);
  expect(openScreens()).toMatchObject([{ name: 'QVDrugsAddEdit' }]);
});

test('who edits an alarm that another phone has deleted is told so, and is back at the list', async () => {
  network.answer('GET drug-reminders/{id}', status(404));
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: reminder(2, '2026-03-05', ['12']) as never });
  await pass(500);
  expect([alertText(), openScreens()]).toEqual(['This alarm was deleted on another phone or app', []]);
});

test('whoever says that a medicine is still taken goes on with its doses, also where another phone has deleted its alarm', async () => {
  network.answer('GET drug-reminders/{id}', status(404));
  network.answer('GET drug-reminders', []);
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 3 });
  const ended = { ...reminder(2, '2026-03-03', ['12'], 1, 'daily'), end_date: '2026-03-04' };
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: ended as never, isTaken: true });
  await pass(500);
  expect(alertText()).toBe('This alarm was deleted on another phone or app');
  await press('OK');
  await press('stopKind');
  await press('No stop date');
  await press(t('drugReminderAddEditAddReminderCTA'));
  expect(network.sent('POST drug-reminders')).toMatchObject([{ name: 'Drug 2', end_date: null, phr_id: 1 }]);
});

test('the notices of the doses that a page tells of wait behind it, also those of others in the family, and no more', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 12, 1));
  const all = ['12', '12', '18'].map((hour, place) => reminder(place + 1, '2026-03-05', [hour]));
  // Of an earlier hour: its name would stand above the button of another.
  const earlier = reminder(5, '2026-03-05', ['11']);
  const sisters = reminder(4, '2026-03-05', ['12'], 3);
  network.answer('GET drug-reminders', [...all, earlier, sisters]);
  await show();
  const ring = (...ids: number[]) =>
    act(() => {
      for (const id of ids)
        showAlarm({ kind: 'drugReminder', id, say: () => ({ text: `Ring ${id}` }), onPress() {} });
    });
  const notices = () => screen.getAllByText(/Ring/).map(({ props }) => /Ring \d/.exec(props.children)?.[0]);
  ring(2, 3, 4, 5);
  expect(notices()).toEqual(['Ring 2', 'Ring 3', 'Ring 4', 'Ring 5']);
  await showScreen(QVPhrDrugs, { reminderId: 1, sentAt: Date.now() });
  expect(notices()).toEqual(['Ring 3']);
  // It would lie over the names above the buttons.
  ring(2);
  expect(notices()).toEqual(['Ring 3']);
  // Whoever has answered for one goes back, and still has the others before them.
  await press('One by one');
  await press(`${record} 1, 12:00 PM`);
  act(goBack);
  await pass();
  expect(notices().sort()).toEqual(['Ring 2', 'Ring 3', 'Ring 4', 'Ring 5']);
});

test('the notice of an alarm that another phone has deleted goes, and no other', async () => {
  const all = [1, 2].map((id) => reminder(id, '2026-03-05', ['10']));
  network.answer('GET drug-reminders', all, [all[0]]);
  await readReminders();
  await show();
  act(() => {
    for (const id of [1, 2])
      showAlarm({ kind: 'drugReminder', id, say: () => ({ text: `Notice ${id}` }), onPress() {} });
  });
  await readReminders();
  await pass(100);
  expect(screen.getAllByText(/^Notice/).map(({ props }) => props.children)).toEqual(['Notice 1']);
});

test('nobody is asked about an alarm that was renewed while they were held up', async () => {
  const ended = { ...reminder(1, '', ['9']), end_date: '2026-03-03' };
  const other = { ...reminder(2, '', ['9']), end_date: '2026-03-04' };
  network.answer('GET drug-reminders', [ended, other], [{ ...ended, end_date: '2026-04-03' }, other]);
  await show();
  navigate('QVSettingVC');
  askAboutEnded();
  await pass(5000);
  expect(alertText()).toBeUndefined();
  goBack();
  await pass(2000);
  expect(alertText()).toMatch(/^Drug 2: the alarm/);
});

test('who has stopped a medicine is not asked about it on their other phone', async () => {
  const stopped = { ...reminder(1, '', ['9']), end_date: '2026-03-04' };
  const ended = { ...reminder(2, '', ['9']), end_date: '2026-03-04' };
  // A prescribed course that was entered here has its last dose on that day.
  const prescribed = { ...reminder(3, '', ['9']), end_date: '2026-03-04' };
  keepAnswer('drugReminders', '3/end', { at: new Date(2026, 2, 4, 9).valueOf() });
  network.answer(
    'GET drug-reminders',
    [{ ...stopped, end_date: null }, ended, { ...prescribed, end_date: null }],
    [stopped, ended, prescribed],
  );
  await readReminders();
  await show();
  askAboutEnded();
  await pass(2000);
  for (const name of ['Drug 2', 'Drug 3']) {
    expect(alertText()).toContain(`${name}: the alarm`);
    await press('Yes, extend the alarm');
    await pass(5000);
    goBack();
    await pass(5000);
  }
  expect(alertText()).toBeUndefined();
  // Nor when the doses of that time are forgotten.
  jest.setSystemTime(new Date(2026, 3, 20, 8));
  await signIn();
  keepAnswer('drugReminders', '4/40/2026-04-20', { at: Date.now(), isDone: true });
  askAboutEnded();
  await pass(2000);
  expect(alertText()).toContain('Drug 2: the alarm');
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
  const own = { phr: { phr_id: 1 }, phrId: 1 };
  await showScreen(QVPhrDrugs, { ...own, reminderId: '2' });
  expect([asked()?.[1], screen.queryByText('Drug 1')]).toEqual(['Drug 2', null]);
  screen.unmount();
  await showScreen(QVPhrDrugs, { ...own, reminderId: '3' });
  expect([asked()?.[1], screen.queryByText('Drug 2')]).toEqual(['Drug 1', null]);
});

test('whoever deletes the only alarm of a child from its notice stays with the child, and can add another', async () => {
  network.answer('GET drug-reminders', [reminder(2, '2026-03-06', ['9'], baby.phr_id)], []);
  network.answer('DELETE drug-reminders/2', status(204));
  network.answer(`GET phrs/${baby.phr_id}`, { phr_id: baby.phr_id, phrDrugs: [] });
  await showScreen(QVPhrDrugs, { reminderId: '2' });
  await press('Modify');
  fireEvent.press(screen.getByLabelText(/^Delete.*Drug 2/));
  await press('Delete the alarm');
  await pass(1000);
  await press('Add reminder');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit', params: { phr_id: baby.phr_id } });
});

test('the feeding card is about one child, passes over alarms that are off, and says when its time has come', async () => {
  const alarms = ['08', '12', '16', '20'].map((hour, id) => ({
    id,
    time: `${hour}:00:00`,
    status: hour === '16' ? 0 : 1,
  }));
  network.answer('GET lactation-reminders', alarms);
  await showScreen(QVLactationAlarms, { phr_id: '' });
  expect(network.sent('GET lactation-reminders')).toMatchObject([{ phr_id: '4' }]);
  expect(asked()).toEqual(['Next feeding', 'Breastfeeding', 'Today 12:00 PM']);

  await pass(2 * 3_600_000);
  expect(asked()).toContain('Lactation time');
  // Its message names no feeding.
  act(() => showAlarm({ kind: 'lactationReminder', id: '', say: () => ({ text: 'Ring' }), onPress() {} }));
  expect(screen.queryByText('Ring')).toBeNull();
  await press('Record as finished: Breastfeeding, 12:00 PM');
  await pass(1000);
  expect(asked()).toEqual(['Next feeding', 'Breastfeeding', 'Today 08:00 PM']);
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
  await handOn();
  await signIn({ phrs: [{ phr_id: 1, phr_relation_type_id: 5, name: 'Sara' }] });
  await showScreen(Screen, {});
  await press('Modify');
  fireEvent.press(screen.getByLabelText(new RegExp(`^Delete.*${name}`)));
  expect(alertText()).toContain(name);
  // The same medicine or hour may ring for another of the family.
  expect(alertText()).toContain('(Sara)');
  await press('Delete the alarm');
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

test('an amount that is not of tablets needs its unit', async () => {
  await showScreen(QVDrugsAddEdit, {});
  await press('quantity_0');
  expect(screen.getByText('2.5 tablets')).toBeTruthy();
  // Others may be called by their brand alone.
  for (const piece of ['2 puffs', '1 injection', '1 sachet']) expect(screen.getByText(piece)).toBeTruthy();
  await press('Another amount');
  await pass(1000);
  expect(screen.getByTestId('quantity_0').props.value).toBe('');
  for (const [typed, isTaken] of [
    ['10', false],
    ['١٠', false],
    ['1 x 3', false],
    ['٢٠ وحدة', true],
    ['½ حبة', true],
    ['قرصين', true],
    ['طبقة رقيقة', true],
    ['على حسب القياس', true],
    ['5 نقط قبل كل رضعة', true],
  ] as const) {
    fireEvent.changeText(screen.getByTestId('quantity_0'), typed);
    await press('Add alarm');
    const problems = screen.queryAllByText(/^Enter a number and its unit/);
    expect(problems).toHaveLength(isTaken ? 0 : 1);
  }
});

test('of a syrup no bare number is taken, nor one that was chosen before its name', async () => {
  network.answer('GET drug-commercials/search', []);
  await showScreen(QVDrugsAddEdit, {});
  await press('quantity_0');
  await press('2.5 tablets');
  await pass(1000);
  fireEvent.changeText(screen.getByTestId('drugName'), 'شراب ديباكين');
  await press('Add alarm');
  expect(screen.getByTestId('quantity_0').props.value).toBe('');
  for (const [typed, problems] of [
    ['2.5', 1],
    ['2.5 ml', 0],
  ] as const) {
    fireEvent.changeText(screen.getByTestId('quantity_0'), typed);
    await press('Add alarm');
    expect(screen.queryAllByText(/^Enter a number and its unit/)).toHaveLength(problems);
  }
});

test('the tablet that a doctor has prescribed for a small child stands in its form', async () => {
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 20, time: '08:00', quantity: '1 tablets' }];
  const item = { ...reminder(2, '2026-03-06', [], baby.phr_id), drugReminderTimes };
  network.answer('GET drug-reminders', [item]);
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item });
  expect(screen.getByText('1 tablet')).toBeTruthy();
});

test.each([
  [baby, 'Baby', baby.phr_id],
  [baby, 'Mona', 1],
  [{ phr_id: 1 }, 'Baby', baby.phr_id],
])('who takes a medicine is asked, whoever was chosen beforehand: %#', async (child, taker, takerId) => {
  const myPhr = { phr_id: 1, phr_relation_type_id: 5, name: 'Mona' };
  await signIn({ myPhr, phrs: [myPhr, sister, { ...baby, name: 'Baby' }] });
  network.answer('GET drug-reminders', []);
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 3 });
  network.answer(`GET phrs/${takerId}`, { phr_id: takerId });
  const times = [{ key: 'a', time: '08:00:00', quantity: '1 حبة' }];
  const content = { name: 'Brufen 400', frequency: 'daily', times, end_date: null };
  startWith({ drafts: { [`reminder/of ${child.phr_id}`]: { content } } });
  await showScreen(QVDrugsAddEdit, { phr_id: child.phr_id });
  await press('Add alarm');
  expect(alertText()).toMatch(/^Who takes this medicine/);
  await press(taker);
  await pass(1000);
  expect(network.sent('POST drug-reminders')).toMatchObject([{ name: 'Brufen 400', phr_id: takerId }]);
});

test('who was named by mistake is put right after a refusal, and the alarm that the other has is told', async () => {
  const myPhr = { phr_id: 1, phr_relation_type_id: 5, name: 'Mona' };
  await signIn({ myPhr, phrs: [myPhr, { ...baby, name: 'Baby' }] });
  network.answer('GET drug-reminders', [reminder(2, '2026-03-06', ['08:00'], baby.phr_id, 'daily')]);
  network.answer('POST drug-reminders', status(422, [{ message: 'Not now' }]));
  network.answer(`GET phrs/${baby.phr_id}`, { phr_id: baby.phr_id });
  const times = [{ key: 'a', time: '08:00:00', quantity: '5 مل' }];
  const content = { name: 'Drug 2', frequency: 'daily', times, end_date: null };
  startWith({ drafts: { 'reminder/of 1': { content } } });
  await showScreen(QVDrugsAddEdit, { phr_id: 1 });
  await press('Add alarm');
  await press('Mona');
  await pass(1000);
  expect(alertText()).toMatch(/Not now/);
  await press('alert_action_0');
  await press('Add alarm');
  await press('Baby');
  await pass(1000);
  expect(alertText()).toMatch(/^Drug 2 has a reminder/);
});

// Today is a Thursday.
test.each([
  ['daily', '6 حبات الثلاثاء فقط', /6 حبات الثلاثاء فقط · Daily/],
  ['weekly', '3 tablets, Fridays only', /3 tablets, Fridays only · Weekly, on Thursday/],
  ['weekly', '3 tablets, Thursdays only', undefined],
  ['daily', 'حبة واحدة عند اللزوم، 3 في اليوم كحد أقصى', /rings for every dose, needed or not/],
  ['daily', 'بختين صباحاً وبخة عند اللزوم', undefined],
])(
  'an alarm, %s, for "%s" is added only by a word of its own if it rings when none is taken',
  async (...row) => {
    const [frequency, quantity, says] = row;
    network.answer('GET drug-reminders', []);
    network.answer('POST drug-reminders', { qvo_drug_reminder_id: 3 });
    const times = [{ key: 'a', time: '20:00:00', quantity }];
    const content = { name: 'Methorex', frequency, times, end_date: null };
    startWith({ drafts: { 'reminder/of 1': { content } } });
    await showScreen(QVDrugsAddEdit, { phr_id: 1 });
    await press('Add alarm');
    if (says) {
      expect(alertText()?.replace(/[\u200E\u200F\u2066-\u2069]/g, '')).toMatch(says);
      expect(network.sent('POST drug-reminders')).toEqual([]);
      await press('alert_action_1');
    }
    await pass(1000);
    expect(network.sent('POST drug-reminders')).toHaveLength(1);
  },
);

test('a saved dose goes from the form only after a question that names it', async () => {
  const item = reminder(2, '2026-03-06', ['08:00', '20:00']);
  network.answer('GET drug-reminders', [item]);
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item });
  await press('clearItem_1');
  expect(alertText()).toContain('08:00 PM · 2 tablets');
  expect(screen.getAllByTestId(/^item_/, { includeHiddenElements: true })).toHaveLength(2);
  await press('Delete');
  await press('Add another dose');
  await press('clearItem_1');
  expect(screen.getAllByTestId(/^item_/)).toHaveLength(1);
  expect(screen.getByText('08:00 AM')).toBeTruthy();
});

test('a screen reader is led to the dose that was added', async () => {
  const led = jest.spyOn(AccessibilityInfo, 'sendAccessibilityEvent');
  await showScreen(QVDrugsAddEdit, {});
  led.mockClear();
  await press('Add another dose');
  expect(led).toHaveBeenCalledTimes(1);
  expect(led.mock.lastCall?.[0]).toHaveProperty('props.testID', 'time_1');
});

test('a reminder is edited as it stands now, whatever the list has shown', async () => {
  const listed = reminder(2, '2026-03-06', ['08:00:00']);
  const { drugReminderTimes, ...withoutDoses } = listed;
  network.answer('GET drug-reminders', [withoutDoses], [reminder(2, '2026-03-06', ['09:00:00'])]);
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item: listed });
  // Saved as it came, it would add a dose to those that it has.
  expect(screen.queryByTestId('time_0')).toBeNull();
  await press('btn_connectionFailedRetry');
  expect(screen.getByText('09:00 AM')).toBeTruthy();
});

test.each([
  ['Depakine', true],
  ['Augmentin 1 g', false],
])('what was begun for Augmentin and never saved is asked about for %s: %j', async (name, isAsked) => {
  const times = [{ key: 'a', time: '08:00:00', quantity: '1' }];
  const content = { name: 'Augmentin', frequency: 'daily', times, end_date: '2026-03-12' };
  network.answer('GET drug-reminders', []);
  network.answer('GET drug-commercials/search', []);
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 3 });
  startWith({ drafts: { 'reminder/of 1': { content } } });
  await showScreen(QVDrugsAddEdit, { phr_id: 1 });
  fireEvent.changeText(screen.getByTestId('drugName'), name);
  await press('Add alarm');
  await pass(1000);
  const says = expect(alertText());
  await (isAsked ? says : says.not).toMatch(/Until 12.March.*begun for another medicine: .?Augmentin/s);
});

test.each([
  ['Augmentin', '5 ml', false],
  ['Augmentin', '5 ml for 7 days', true],
  ['Augmentin 1 g twice a day', '1 tablet', true],
])(
  'what %s, %s tells of its times is asked about, since its alarm goes by the fields: %j',
  async (...row) => {
    const [name, quantity, isAsked] = row;
    const item = reminder(2, '2026-03-06', ['08:00'], 1, 'daily');
    item.drugReminderTimes = item.drugReminderTimes?.map((one) => ({ ...one, quantity }));
    network.answer('GET drug-reminders', [item]);
    network.answer('GET drug-reminders/2', item);
    network.answer('PUT drug-reminders/2', {});
    network.answer('GET drug-commercials/search', []);
    await showScreen(QVDrugsAddEdit, { mode: 'edit', item });
    fireEvent.changeText(screen.getByTestId('drugName'), name);
    await press('Save');
    await pass(1000);
    expect(/The alarm will ring like this/.test(alertText() ?? '')).toBe(isAsked);
  },
);

test('an alarm that gets the name of another medicine is asked about like a new one', async () => {
  const item = reminder(2, '2026-03-06', ['08:00'], 1, 'daily');
  network.answer('GET drug-reminders', [item, { ...reminder(3, '2026-03-06', ['08:00']), name: 'Folina' }]);
  network.answer('GET drug-reminders/2', item);
  network.answer('GET drug-commercials/search', []);
  await showScreen(QVDrugsAddEdit, { mode: 'edit', item });
  fireEvent.changeText(screen.getByTestId('drugName'), 'Folina');
  await press('Save');
  await pass(1000);
  expect(alertText()).toMatch(/^Another alarm rings for Folina/);
  await press('Back');
  expect(network.sent('PUT drug-reminders/2')).toEqual([]);
});

test.each([
  ['a new one', undefined, 'Weekly', 'Weekly, on Thursday. If it is taken on another day'],
  ['that of another day', 'weekly', 'Weekly', 'Weekly, on Monday. If it is now taken on another day'],
  ['one that was for every day', 'daily', 'Every other day', 'Its next day shows'],
])('the form says on which days an alarm will ring: %s', async (_, known, chosen, says) => {
  const item = reminder(2, '2026-03-09', ['08:00'], 1, known);
  network.answer('GET drug-reminders', [item]);
  await showScreen(QVDrugsAddEdit, known ? { mode: 'edit', item } : {});
  await press('frequency');
  await press(chosen);
  await pass(1000);
  expect(screen.getByText(new RegExp(`^${says}`))).toBeTruthy();
});

test('the form of an alarm that is set around midnight names the new day', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 23, 58));
  await showScreen(QVDrugsAddEdit, {});
  await press('frequency');
  await press('Weekly');
  await pass(1000);
  expect(screen.getByText(/^Weekly, on Thursday/)).toBeTruthy();
  await pass(2 * 60_000);
  expect(screen.getByText(/^Weekly, on Friday/)).toBeTruthy();
});

test('a weekly dose that was moved to three days after the last one is due with a word of caution', async () => {
  keepAnswer('drugReminders', '1/10/2026-03-02', { at: new Date(2026, 2, 2, 10).valueOf(), isDone: true });
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['10'], 1, 'weekly')]);
  await showScreen(QVPhrDrugs);
  expect(asked()?.join(' ')).toMatch(/is due.*Last dose taken: Monday 2\sMarch.*too soon/);
});

test('an alarm that was deleted on another phone is told of, and none that was deleted here', async () => {
  const all = [1, 2, 3].map((id) => ({ ...reminder(id, '2026-03-05', ['9'], 1, 'daily'), phr_id: 3 }));
  network.answer('GET drug-reminders', all, all.slice(0, 2), all.slice(0, 1));
  network.answer('DELETE drug-reminders/2', status(204));
  await show();
  await act(readReminders);
  await act(readReminders);
  const told = () =>
    screen.queryAllByLabelText(/deleted on another phone/).map((one) => one.props.accessibilityLabel);
  expect(told()).toEqual([expect.stringContaining('Drug 3')]);
  await act(() => deleteReminder({ id: 2 }));
  await act(readReminders);
  expect(told()).toHaveLength(1);
});

test('of what other phones have done to an alarm only what holds now is told, and nothing once it was changed here', async () => {
  const of = (quantity: string) => {
    const alarm = reminder(1, '2026-03-05', ['9'], 3, 'daily');
    return { ...alarm, drugReminderTimes: alarm.drugReminderTimes.map((dose) => ({ ...dose, quantity })) };
  };
  const other = (time: string) => reminder(2, '2026-03-05', [time], 3, 'daily');
  network.answer('GET drug-reminders', [of('1'), other('9')], [of('2'), other('8')], [of('3'), other('8')]);
  network.answer('GET drug-reminders/1', of('3'));
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [] });
  network.answer('PUT drug-reminders/update-time/10', {});
  await show();
  for (let reading = 0; reading < 3; reading++) await act(readReminders);
  const told = () =>
    screen.queryAllByLabelText(/^Drug.*changed on another phone/s).map((one) => one.props.accessibilityLabel);
  const ofOther = expect.stringMatching(/^Drug 2/);
  expect(told()).toEqual([ofOther, expect.stringMatching(/^Drug 1.*3 tablets/s)]);
  await act(() => reminderEditor(of('3') as never)(entryOf(of('0.5') as never)));
  await press('OK');
  await pass(1000);
  expect(told()).toEqual([ofOther]);
});

test('a medicine that another phone has deleted and added in another spelling is told as changed, and no other one', async () => {
  const named = (id: number, name: string) => ({ ...reminder(id, '2026-03-05', ['9'], 3, 'daily'), name });
  const known = [named(1, 'Clavix'), named(2, 'Folina 5')];
  network.answer('GET drug-reminders', known, [named(3, 'Clavox'), named(4, 'Foleena 10')]);
  await show();
  await act(readReminders);
  await act(readReminders);
  const told = screen
    .getAllByLabelText(/^(Cla|Fol).*on another phone/s)
    .map(({ props }) => props.accessibilityLabel)
    .sort();
  expect(told).toEqual([
    expect.stringMatching(/Clavix.*deleted on another phone/s),
    expect.stringMatching(/Foleena 10.*changed on another phone/s),
  ]);
});

test('the notice of an alarm that was deleted on another phone opens the medicines of its person, and says so', async () => {
  const [own, gone, other] = [1, 2, 3].map((id) => ({
    ...reminder(id, '2026-03-05', ['9'], 1, 'daily'),
    phr_id: id === 1 ? 1 : 3,
  }));
  network.answer('GET drug-reminders', [own, gone, other], [own, other]);
  await readReminders();
  await showScreen(QVPhrDrugs, { reminderId: '2' });
  expect(screen.getAllByText('Drug 3')).not.toEqual([]);
  expect(screen.queryByText('Drug 1')).toBeNull();
  expect(screen.getAllByText('This alarm was deleted on another phone or app')).not.toEqual([]);
});

test.each([
  [
    'to the afternoon',
    10,
    '8',
    '14',
    /once more: 0?2:00 PM/,
    "This dose's alarm was set for: Today 08:00 AM.",
  ],
  [
    'to the evening',
    10,
    '8',
    '20',
    /after: Tomorrow 0?8:00 PM.* 36 hours/,
    'taken: Today 08:00 AM. Dose after',
  ],
  ['to the morning, which has passed', 10, '20', '8', /will not ring/, 'Was this dose taken?'],
  ['last night to this morning, when it has rung', 0, '20', '8', /^(?!.*not ring)/s, 'Was this dose taken?'],
])(
  'an alarm that another phone has moved %s says so, and at its hour',
  async (_, readAt, before, hour, says, line) => {
    const [known, moved] = [before, hour].map((time) => ({
      ...reminder(1, '2026-03-05', [time], 1, 'daily'),
      phr_id: 3,
    }));
    jest.setSystemTime(new Date(2026, 2, 4, 12));
    alarmWasSet('drugReminders', 1);
    jest.setSystemTime(new Date(2026, 2, 5, readAt));
    network.answer('GET drug-reminders', [known], [moved]);
    await show();
    await act(readReminders);
    jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
    await act(readReminders);
    const told = screen.getAllByLabelText(/^Drug 1.*changed on another phone/s).at(-1);
    expect(told?.props.accessibilityLabel).toMatch(says);
    screen.unmount();
    if (Number(hour) > 10) jest.setSystemTime(new Date(2026, 2, 5, Number(hour), 1));
    network.answer('GET drug-reminders', [moved]);
    await showScreen(QVPhrDrugs, { phr: sister, phrId: 3 });
    expect(asked()?.join(' ')).toContain(line);
  },
);
