/*
 * Plays an app that is closed after a member has confirmed something, and checks what the next
 * start tells them. untilTold writes a note into the store's drafts; a copy of those drafts, put
 * back with startWith, stands for the next start, and recallConfirmed then holds the note against
 * what the server answers. The calls to pass move the clock across the limits of the tested code:
 * a minute for a late arrival, and 300 ms before a note is dropped.
 */
import { AppState } from 'react-native';

import { popToTop } from '#/core/navigation';
import { keepDraft } from '#/core/store/actions';
import { momentOf } from '#/core/utils/moments';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { recallConfirmed, untilTold } from './confirmed';

const booked = (day: string) => ({
  ...{ appointment_id: 1, appointment_date: `${day} 10:00:00`, status: 'pending' },
  location: { location_id: 5 },
});
/**
 * Counted from now, which is also about when the order below is confirmed: 4 seconds later is
 * taken for that order, while -3600, an hour before, is an older one.
 */
const ordered = (secondsLater: number, status = 'pending') => ({
  ...{ entity_id: 1, created_at: momentOf(Date.now() + 1000 * secondsLater), status },
});

const dose = (time: string) => ({ qvo_drug_reminder_time_id: 1, time, quantity: '2' });
const insulin = { qvo_drug_reminder_id: 4, phr_id: 3, name: 'Insulin', frequency: 'daily', end_date: null };
/**
 * The second reminder has the same name and member and rings at 21:00 in every case, so a match by
 * anything but the id would take it for the changed one.
 */
const ringing = (...hours: string[]) => [
  { ...insulin, drugReminderTimes: hours.map(dose) },
  { ...insulin, qvo_drug_reminder_id: 5, drugReminderTimes: [dose('21:00:00')] },
];

type Confirmed = Parameters<typeof untilTold>[0];
const order: Confirmed = {
  ...{ kind: 'order', text: 'For Nazik', begin: { name: 'QVMyCart' } },
  sent: { at: Date.now() },
};
const visit: Confirmed = {
  ...{
    kind: 'appointment',
    text: 'For Nazik',
    sent: { location_id: 5, date: '2030-03-05', slot_from: '10:00' },
  },
  begin: { name: 'QVBookingSlotsNew', params: { locationId: 5 } },
};
/**
 * Asks for 21:00 where the server answers 21:00:00; both must count as the same time.
 */
const alarm: Confirmed = {
  ...{ kind: 'alarm', text: 'For Nazik', begin: { name: 'QVPhrDrugs', params: { phrId: 3 } } },
  sent: { ...insulin, times: [dose('21:00')] },
};

const deletion: Confirmed = { ...alarm, kind: 'alarmDeleted', sent: { id: 4 } };
const stands = { text: 'For Nazik', sent: { id: 5 }, begin: { name: 'QVBookingList' } } as const;
const visitGivenUp: Confirmed = { ...stands, kind: 'visitCancelled' };
const callGivenUp: Confirmed = { ...stands, kind: 'followUpCancelled' };

/** The press, and the end of the app before it has an answer. */
async function confirmAndClose(confirmed: Confirmed, after = 60_000): Promise<void> {
  // This promise never settles, so the note is never dropped, just as when the app ends before the
  // answer.
  untilTold(confirmed, () => new Promise(() => {}));
  await show();
  // Its own screen will tell of it.
  recallConfirmed();
  // After a full minute an empty answer counts as final; a shorter wait leaves it open.
  await pass(after);
  expect([alertText(), network.operations()]).toEqual([undefined, []]);
  // The way through JSON makes a new object. What is under way is known by identity, so the old
  // object would still count as being sent and nothing would be told.
  startWith(JSON.parse(JSON.stringify({ drafts: store.getState().drafts })));
}

beforeEach(() => signIn());

// Each row ends with the server's answer, the expected title and the screen behind the first
// button. An undefined title with an empty screen means that the member hears nothing.
test.each<[string, string, Confirmed, object, RegExp | undefined, string]>([
  [
    'an order',
    'is not there',
    order,
    [ordered(-3600), ordered(4, 'pending_payment')],
    /not been sent/,
    'QVMyCart',
  ],
  ['an order', 'has arrived', order, [ordered(4), ordered(-3600)], /has been sent/, 'QVMyOrder'],
  ['an order', 'was cancelled since', order, [ordered(4, 'canceled')], /refused or cancelled/, 'QVMyOrder'],
  ['a visit', 'is not there', visit, [booked('2030-03-06')], /not been booked/, 'QVBookingSlotsNew'],
  ['a visit', 'has arrived', visit, [booked('2030-03-06'), booked('2030-03-05')], /success/, 'QVBookingList'],
  ['an alarm', 'rings as before', alarm, ringing('09:00:00'), /not saved/, 'QVPhrDrugs'],
  ['an alarm', 'is half changed', alarm, ringing('09:00:00', '21:00:00'), /not saved/, 'QVPhrDrugs'],
  ['an alarm', 'rings (and so is silent)', alarm, ringing('21:00:00'), undefined, ''],
  ['a deletion', 'has not arrived', deletion, ringing('21:00:00'), /not been deleted/, 'QVPhrDrugs'],
  ['a deletion', 'has arrived (and so is silent)', deletion, ringing().slice(1), undefined, ''],
  [
    'a visit given up',
    'stands',
    visitGivenUp,
    { status: 'confirmed' },
    /not been cancelled/,
    'QVBookingList',
  ],
  ['a visit given up', 'is off', visitGivenUp, { status: 'cancelled' }, undefined, ''],
  ['a call given up', 'stands', callGivenUp, { status: 'scheduled' }, /not been cancelled/, 'QVBookingList'],
  ['a call given up', 'is off', callGivenUp, { status: 'closed' }, undefined, ''],
])('the start after the press for %s says that it %s', async (_, __, confirmed, there, title, leadsTo) => {
  // The first read fails, so the result has to come from asking again.
  for (const path of ['order/history', 'appointments', 'drug-reminders', 'appointments/5', 'consultations/5'])
    network.answer(`GET ${path}`, offline, there);
  await confirmAndClose(confirmed);
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toEqual(title && expect.stringMatching(title));
  if (leadsTo) {
    expect(alertText()).toMatch('For Nazik');
    await press('alert_action_0');
  }
  expect(openScreens().map(({ name }) => name)).toEqual([leadsTo].filter(Boolean));
  // A start may only read: any other method here would mean that something was sent without the
  // member.
  expect(network.operations().every((one) => one.startsWith('GET'))).toBe(true);

  // The second recall must find no note, whether the first one spoke or stayed silent.
  popToTop();
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toBeUndefined();
});

test('who opens the app anew while an order is on its way hears of it only once it has arrived', async () => {
  // Two empty answers come before the order. The note is then still younger than a minute, so an
  // empty answer means "on its way" and leads to another read instead of an alert.
  network.answer('GET order/history', [], [], [ordered(20)]);
  await confirmAndClose(order, 5000);
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toBeUndefined();
  await pass(10_000);
  expect(alertText()).toMatch(/has been sent/);
});

test('what was written for an alarm that has arrived is "not saved yet" no more', async () => {
  store.dispatch(keepDraft({ key: 'reminder/new', content: { name: 'Insulin' }, writtenAt: 5 }));
  // The equal writtenAt shows that nothing was written since, so the draft goes together with the
  // note.
  await confirmAndClose({ ...alarm, draft: { key: 'reminder/new', writtenAt: 5 } });
  network.answer('GET drug-reminders', ringing('21:00:00'));
  recallConfirmed();
  await pass(8000);
  expect(store.getState().drafts).toEqual({});
});

test('who has heard what came of it is told nothing at the next start', async () => {
  // The sending ends at once and no alert is open, so the note is gone after 300 ms, within the
  // second that passes below.
  await untilTold(order, async () => {});
  await show();
  await pass(1000);
  recallConfirmed();
  await pass(8000);
  expect([alertText(), network.operations()]).toEqual([undefined, []]);
});

test('a failure that nobody has read is told at the next start', async () => {
  await show();
  await untilTold(order, async () => QVAlert.show({ title: 'No connection' }));
  await pass(60_000);
  // Copied while the alert is still open, because the press that follows drops the note from the
  // store.
  const closed = JSON.parse(JSON.stringify({ drafts: store.getState().drafts }));
  await press('alert_action_0');
  await pass(1000);
  expect(Object.keys(store.getState().drafts)).toEqual([]);

  startWith(closed);
  network.answer('GET order/history', []);
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toMatch(/not been sent/);
});

test.each([
  ['at the next start', false, /not been sent/],
  ['on the return, and not once more', true, undefined],
])('what failed while the phone was put away is told %s', async (_, returns, told) => {
  // The spy collects the listeners, so that the return to the app can be played by calling them.
  const hear = jest.spyOn(AppState, 'addEventListener');
  AppState.currentState = 'background';
  await untilTold(order, async () => {});
  // Setting the state alone tells no listener. Without the calls below the note is kept, and the
  // next start speaks.
  AppState.currentState = 'active';
  if (returns) for (const [, onChange] of hear.mock.calls) onChange('active');
  await pass(60_000);
  startWith(JSON.parse(JSON.stringify({ drafts: store.getState().drafts })));
  network.answer('GET order/history', []);
  await show();
  recallConfirmed();
  await pass(8000);
  if (told) expect(alertText()).toMatch(told);
  else expect(alertText()).toBeUndefined();
});
