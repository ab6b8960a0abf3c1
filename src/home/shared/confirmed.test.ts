import { popToTop, pushScreen } from '#/core/navigation';
import { momentOf } from '#/core/utils/moments';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { recallConfirmed, untilTold } from './confirmed';

const HISTORY = 'GET order/history';
const APPOINTMENTS = 'GET appointments';
const appointment = { location_id: 5, date: '2030-03-05', slot_from: '10:00' };
const booked = (day: string) => ({
  ...{ appointment_id: 1, appointment_date: `${day} 10:00:00`, status: 'pending' },
  location: { location_id: 5 },
});
const ordered = (secondsLater: number, status = 'pending') => ({
  ...{ entity_id: 1, created_at: momentOf(Date.now() + 1000 * secondsLater), status },
});

/** The press, and the end of the app before it has an answer. */
async function confirmAndClose(confirmed: Parameters<typeof untilTold>[0]): Promise<void> {
  pushScreen(confirmed.appointment ? 'QVBookingSlotsNew' : 'QVMyCart', { locationId: 5 });
  untilTold(confirmed, () => new Promise(() => {}));
  popToTop();
  await show();
  // Its own screen will tell of it.
  recallConfirmed();
  await pass(5000);
  expect([alertText(), network.operations()]).toEqual([undefined, []]);
  startWith(JSON.parse(JSON.stringify({ drafts: store.getState().drafts })));
}

beforeEach(() => signIn());

test.each([
  [
    'an order',
    'is not there',
    [ordered(-3600), ordered(4, 'pending_payment')],
    /has not been sent/,
    'QVMyCart',
  ],
  ['an order', 'has arrived', [ordered(4), ordered(-3600)], /has been sent/, 'QVMyOrder'],
  ['a visit', 'is not there', [booked('2030-03-06')], /has not been booked/, 'QVBookingSlotsNew'],
  ['a visit', 'has arrived', [booked('2030-03-06'), booked('2030-03-05')], /success/, 'QVBookingList'],
])('the start after the press for %s says that it %s', async (kind, _, there, title, leadsTo) => {
  const visit = kind === 'a visit' ? appointment : undefined;
  network.answer(visit ? APPOINTMENTS : HISTORY, offline, there);
  await confirmAndClose({ text: 'For Nazik', appointment: visit });
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toMatch(title);
  expect(alertText()).toMatch('For Nazik');
  await press('alert_action_0');
  expect(openScreens().map(({ name }) => name)).toEqual([leadsTo]);
  expect(network.operations().every((one) => one.startsWith('GET'))).toBe(true);

  popToTop();
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toBeUndefined();
});

test('who has heard what came of it is told nothing at the next start', async () => {
  await untilTold({ text: 'For Nazik' }, async () => {});
  await show();
  recallConfirmed();
  await pass(8000);
  expect([alertText(), network.operations()]).toEqual([undefined, []]);
});
