/*
 * Runs the pages of drug reminders and feedings against a scripted network and a set clock, and
 * reads the due card as a user would. Before each test the clock stands at 10:15 on Thursday 5
 * March 2026 and a member with two children is signed in. The helpers at the top build reminders,
 * read the card's lines and give answers. Several replies listed for one request are given in
 * turn, so their order tells what the server holds after a change.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { permissions } from '#/platform/permissions';
import { handOn, openScreens, pass, signIn, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { entryOf, withEnd } from './drugs/drugEntry';
import { QVPhrDrugs } from './drugs/QVPhrDrugs';
import { addReminder } from './drugs/saveReminder';
import { QVLactationAlarms } from './lactation/QVLactationAlarms';

/**
 * A function, because the card leaves the screen after an answer and has to be looked up anew.
 */
const card = () => within(screen.getByTestId('due_card'));

/**
 * The id runs through all the values, so a line on screen tells its reminder: number 2 is "Drug 2"
 * with "2 each time", and its times get the ids 20 and 21. The default of monthly keeps other days
 * out of the way.
 */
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

/**
 * The sister is seven and the baby four months old on the day of the tests, which decides whose
 * feedings are opened.
 */
const sister = { phr_id: 3, phr_relation_type_id: 6, date_of_birth: '2019-01-01' };
const baby = { phr_id: 4, phr_relation_type_id: 6, date_of_birth: '2025-11-01' };
const family = { myPhr: { phr_id: 1 }, phrs: [sister, baby] };

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn(family);
});

/** What the card says, line by line. */
const asked = () =>
  screen.queryByTestId('due_card') &&
  card()
    .getAllByText(/./)
    .map(({ props }) => String(props.children).replace(/[\u200E\u200F\u2066-\u2069]/g, ''));
/**
 * The colon finds the recorded line and not the button beside it, whose visible text has none.
 */
const recorded = () =>
  screen.queryAllByTestId('answered').map((row) => within(row).getByText(/:/).props.children);
const took = 'Took the medication: Drug';

/**
 * The card has to be gone right after the press. The wait then covers the rest of 3000 ms that
 * follows a dose.
 */
async function answerAs(button: string) {
  await press(button);
  expect(asked()).toBeNull();
  await pass(3000);
}

// At 10:15 the doses of 9 and 10 o'clock are open. Drug 3 rings tomorrow, and reminders 4 and 5
// belong to the children. The weekly one already names 12 March, so its dose of today is found a
// week before that.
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
  // Of two open doses the later one, of 10:00, comes first. The last two lines are the buttons.
  expect(asked()).toEqual([
    'This dose is due. Was it taken?',
    'Drug 2',
    '10:00 AM · 2 each time',
    'Took the medication',
    'Skip',
  ]);
  await answerAs(`${took} 2, 10:00 AM`);
  await answerAs('Skip: Drug 1, 09:00 AM');
  // Three lines and no buttons: the dose of 2 PM is too far ahead to be answered.
  expect(asked()).toEqual(['Next dose', 'Drug 2', '02:00 PM · 2 each time']);
  expect(tracked('Drug Reminder Action')).toMatchObject([{ Token: true }, { Token: false }]);

  // The sister's, of the same name and hour, is another.
  screen.unmount();
  await showScreen(QVPhrDrugs, { phr: sister, phrId: 3 });
  // Her reminder has the id 5, so the answer to reminder 2 doesn't count for it.
  expect(screen.getByLabelText(`${took} 2, 10:00 AM`)).toBeTruthy();

  // It counts after a restart or a logout too, until it is taken back.
  screen.unmount();
  await handOn();
  await signIn(family);
  await showScreen(QVPhrDrugs, {});
  expect(recorded()).toEqual([`${took} 2, 10:00 AM`, 'Skipped: Drug 1, 09:00 AM']);
  // Taking back one answer brings its question up again and leaves the other answer alone.
  await press('Undo: Drug 2, 10:00 AM');
  expect(screen.getByLabelText(`${took} 2, 10:00 AM`)).toBeTruthy();
  expect(recorded()).toEqual(['Skipped: Drug 1, 09:00 AM']);
});

test('a notice asks about its own dose, and one answer settles that of last night alone', async () => {
  // Twenty minutes past midnight, when last night's doses belong to the day before.
  jest.setSystemTime(new Date(2026, 2, 6, 0, 20));
  network.answer(
    'GET drug-reminders',
    ['23:30', '23:50'].map((time, place) => reminder(place + 1, '2026-03-06', [time], 1, 'daily')),
  );
  await showScreen(QVPhrDrugs, { reminderId: '1' });
  // Without the notice the dose of 11:50 PM would come first, being the later one.
  expect(asked()).toContain('Thursday 5 March · 11:30 PM · One time');
  await answerAs(`${took} 1, 11:30 PM`);
  await answerAs(`${took} 2, 11:50 PM`);
  // Tonight's dose has a key of its own, so last night's answer doesn't settle it. It needs no
  // day, being today's.
  expect(asked()).toEqual(['Next dose', 'Drug 1', '11:30 PM · One time']);

  // 45 minutes before the dose. The minute that passes next lets the card notice the new time.
  jest.setSystemTime(new Date(2026, 2, 6, 22, 45));
  await pass(60_000);
  // Shortly before its time it can be answered, for whoever takes it then.
  expect(screen.getByLabelText(`${took} 1, 11:30 PM`)).toBeTruthy();
});

test('nobody is asked about a dose from before the alarm was set, or after the last that was prescribed', async () => {
  const known = { ...reminder(1, '2026-03-05', ['9', '21'], 1, 'daily'), end_date: '2026-03-06' };
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 1 });
  network.answer('GET drug-reminders', [known]);
  // One day from 10:15 with doses at 9 and 21 o'clock means two doses: this evening's and tomorrow
  // morning's.
  const entry = { ...entryOf(known), prescribed: { days: 1, at: Date.now() } };
  await addReminder(withEnd(entry), 1);
  await showScreen(QVPhrDrugs, {});
  // This morning's dose of 9 o'clock was due before the alarm was set at 10:15, so it is passed
  // over.
  expect(asked()).toEqual(['Next dose', 'Drug 1', '09:00 PM · One time']);

  // The servers know the last day alone, and ring at its evening too.
  jest.setSystemTime(new Date(2026, 2, 6, 9, 5));
  await pass(60_000);
  await answerAs(`${took} 1, 09:00 AM`);
  // The evening of 6 March still falls on the end date, but the course's two doses are used up by
  // then.
  expect(asked()).toBeNull();
});

// Five days prescribed on 3 March aren't over on the 5th, so all five are counted from today and
// end on the 9th. Prescribed on 25 February they ended on 1 March, before today, and that day is
// kept.
test.each([
  ['fetched on the third day is taken for all its days', 2, '2026-03-09'],
  ['that was over before an alarm was set gets none', 8, '2026-03-01'],
])('a medicine for five days %s', (_, daysAgo, lastDay) => {
  jest.setSystemTime(new Date(2026, 2, 5, 8));
  const entry = { ...entryOf(reminder(1, '2026-03-05', ['9'], 1, 'daily')), end_date: '' };
  // A day below 1 rolls back into the month before: 5 - 8 gives -3, which is 25 February.
  const prescribed = { days: 5, at: new Date(2026, 2, 5 - daysAgo, 8).valueOf() };
  expect(withEnd({ ...entry, prescribed }).end_date).toBe(lastDay);
});

test('the children are at hand only where the page was opened with them', async () => {
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['12'], sister.phr_id)]);
  await showScreen(QVPhrDrugs, {});
  expect(screen.queryByTestId(`child_${sister.phr_id}`)).toBeNull();
  screen.unmount();
  await showScreen(QVPhrDrugs, { showSwap: true });
  await press(`child_${sister.phr_id}`);
  await pass(1000);
  expect(asked()).toContain('Drug 1');
});

test('a phone that got its reminders from another one asks whether it may ring, and says nothing', async () => {
  const ask = jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  network.answer('GET drug-reminders', []);
  await showScreen(QVPhrDrugs, {});
  // With an empty list there is nothing to ring, so the permission isn't asked for yet.
  expect(ask).not.toHaveBeenCalled();
  network.answer('GET drug-reminders', [reminder(1, '2026-03-05', ['20:00:00'])]);
  await showScreen(QVPhrDrugs, {});
  // Asked once, and the refusal brings up no alert.
  expect([ask.mock.calls, alertText()]).toEqual([[['alarms']], undefined]);
});

test('a course that is over says so, and no page of the list is left out', async () => {
  // These are the sister's and must not show up on the member's page. They are there to fill the
  // first reply.
  const many = Array.from({ length: 50 }, (_, place) => reminder(place + 10, '2026-03-06', ['9'], 3));
  const over = { ...reminder(1, '', ['21:00']), end_date: '2026-02-28' };
  const last = { ...reminder(2, '2026-03-06', ['9']), end_date: '2026-03-05' };
  // The first reply has 50 rows, the ended course and 49 others. Drug 2 comes with the second, so
  // it is seen only if the page reads on.
  network.answer('GET drug-reminders', [over, ...many.slice(1)], [last], [last]);
  await showScreen(QVPhrDrugs, {});
  // Drug 2 has its last day today and doesn't count as ended yet.
  expect(screen.getAllByText(/^(Drug|Ended)/).map(({ props }) => props.children)).toEqual([
    'Drug 1',
    'Ended on 28 February 2026',
    'Drug 2',
  ]);
  expect(screen.queryByText('09:00 PM')).toBeNull();
});

test("a notice opens the reminders of the person whose drug it is, and the member's own when it is gone", async () => {
  network.answer('GET drug-reminders', [
    reminder(1, '2026-03-06', ['9']),
    reminder(2, '2026-03-06', ['9'], 5),
  ]);
  // The page is opened for the member in both cases, so only the reminder's id can lead it to
  // another person.
  const own = { phr: { phr_id: 1 }, phrId: 1 };
  await showScreen(QVPhrDrugs, { ...own, reminderId: '2' });
  // The card's second line is the drug's name.
  expect([asked()?.[1], screen.queryByText('Drug 1')]).toEqual(['Drug 2', null]);
  screen.unmount();
  await showScreen(QVPhrDrugs, { ...own, reminderId: '3' });
  expect([asked()?.[1], screen.queryByText('Drug 2')]).toEqual(['Drug 1', null]);
});

test("whoever deletes a child's alarm from its notice adds the next one for the child too", async () => {
  // The second reply is the list after the deletion. With no reminder left to tell whose page it
  // is, the page has to remember the child.
  network.answer('GET drug-reminders', [reminder(2, '2026-03-06', ['9'], baby.phr_id)], []);
  network.answer('DELETE drug-reminders/2', status(204));
  await showScreen(QVPhrDrugs, { phr: { phr_id: 1 }, phrId: 1, reminderId: '2' });
  await press('Modify');
  await press('Delete Drug 2');
  await press('Yes');
  await pass(1000);
  await press('Add reminder');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVDrugsAddEdit', params: { phr_id: baby.phr_id } });
});

test('the feeding card is about one child, passes over alarms that are off, and says when its time has come', async () => {
  // The alarm of 16 o'clock is switched off, so the one after noon is that of 20 o'clock.
  const alarms = ['08', '12', '16', '20'].map((hour, id) => ({
    id,
    time: `${hour}:00:00`,
    status: hour === '16' ? 0 : 1,
  }));
  network.answer('GET lactation-reminders', alarms);
  await showScreen(QVLactationAlarms, { phr_id: '' });
  // An empty id leaves the choice to the page, which takes the baby and not the sister.
  expect(network.sent('GET lactation-reminders')).toMatchObject([{ phr_id: '4' }]);
  // The buttons are there 1 hour and 45 minutes ahead, as a feeding may come early.
  expect(asked()).toEqual(['Next feeding', 'Breastfeeding', '12:00 PM', 'Lactation finished', 'Skip']);

  // Two hours on it is 12:15, and the heading changes without a press.
  await pass(2 * 3_600_000);
  expect(asked()).toContain('Lactation time');
  await press('Lactation finished: Breastfeeding, 12:00 PM');
  await pass(1000);
  await press('Lactation finished: Breastfeeding, 08:00 PM');
  await pass(1000);
  // Tomorrow's is only named.
  expect(asked()).toEqual(['Next feeding', 'Breastfeeding', 'Friday 6 March · 08:00 AM']);
});

// The server deletes the entry but its reply is lost, and the second try finds nothing. That 404
// has to count as success, without an alert.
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
  // Both entries at first, and the first alone once the deletion has gone through.
  network.answer(read, rows, rows.slice(0, 1));
  // The first try has worked.
  network.answer(remove, offline, status(404));
  await showScreen(Screen, {});
  await press('Modify');
  fireEvent.press(screen.getByLabelText(new RegExp(`^Delete.*${name}`)));
  await press('Yes');
  await pass(500);
  expect(alertText()).toBeUndefined();
  expect(network.operations()).toContain(remove);
  // Hidden elements are counted too, so an entry that is merely covered would be noticed.
  expect(screen.getAllByLabelText(/^Delete/, { includeHiddenElements: true })).toHaveLength(1);
});

test("a feeding's switch shows what the server holds, also after a lost answer", async () => {
  const listWith = (status: number) => [1, 2].map((id) => ({ id, time: `0${id}:00:00`, status }));
  // The second reply has alarm 1 off and alarm 2 still on: the server took the change although its
  // reply never came.
  network.answer('GET lactation-reminders', listWith(1), [{ ...listWith(0)[0] }, { ...listWith(1)[1] }]);
  network.answer('PUT lactation-reminders/1', offline);
  await showScreen(QVLactationAlarms, { phr_id: sister.phr_id });
  expect(network.sent('GET lactation-reminders')).toMatchObject([{ phr_id: '3' }]);
  fireEvent.press(screen.getAllByRole('switch')[0] ?? screen.root);
  await pass(1000);
  const [first, second] = screen.getAllByRole('switch', { includeHiddenElements: true });
  // Off, as the server holds it. Going back to the old position after the failed request would
  // show an alarm that no longer rings.
  expect(first).not.toBeChecked();
  expect(second).toBeChecked();
});
