/*
 * Runs the waiting room against a faked network and clock. Most of the tests change what the
 * server answers for the current consultation, call look to have the tracking fetch it, and then
 * read the screen. That covers the whole path from the server's record through the store and the
 * tracking to the title, cards and buttons. The others cover permissions, saving vitals, the
 * plan's count and the banner.
 */
import { act, screen } from '@testing-library/react-native';

import { look } from '#/consultation/tracking/look';
import type { Member } from '#/core/records/member';
import { momentOf } from '#/core/time/moments';
import { permissions } from '#/platform/permissions';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { packageOf } from '#/testing/plans';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVWaitingRoomVariantB } from './QVWaitingRoomVariantB';

const CURRENT = 'GET consultations/current';
const request = { id: 9, medium: 'GSM', questionBody: 'A cough', reached: 'sent' as const };
const topics = [{ sub_category_id: 39 }];
const patient = { phr_id: 3, name: 'Zaid', age: 15, phr: { gender: 'male', height: 160, weight: 50 } };
/**
 * Has neither a location nor an accepted date, so by default no doctor has the consultation. Tests
 * spread their own fields over it.
 */
const record = {
  consultation_id: 9,
  status: 'open',
  medium: 'GSM',
  phr_id: 3,
  info: { patient, predictedSubcategories: topics },
};
const stored = () => store.getState().consultation;

/**
 * The request must be in the store before the screen opens, and look comes last so that the screen
 * also has the tracked record, which brings the patient and lets the banner show.
 */
async function open(member: Member = {}) {
  await signIn(member);
  startWith({ consultation: request });
  await showScreen(QVWaitingRoomVariantB, request);
  await act(() => look());
}

// Defaults for each test. A test that answers the same route again before opening replaces them.
beforeEach(() => {
  network.answer(CURRENT, record);
  network.answer('GET banners', []);
});

test('shows who has it now, can be cancelled once he has given it back, and minimising loses nothing', async () => {
  await open();
  const tell = async (fields: object) => {
    network.answer(CURRENT, { ...record, ...fields });
    await act(() => look());
  };
  // With a doctor the patient's card can no longer be edited, so Modify is gone.
  await tell({ status: 'in_queue', location: { name: 'Dr Basel' } });
  expect([screen.queryByText(/Basel/), screen.queryByText('Modify')]).toEqual([expect.anything(), null]);
  // A second doctor must replace the first, not be added to him.
  await tell({ status: 'in_queue', location: { name: 'Dr Rana' } });
  expect([screen.queryByText(/Basel/), screen.queryByText(/Rana/)]).toEqual([null, expect.anything()]);
  // The doctor has given it back: the location is null, so the screen must drop him and offer
  // cancelling again.
  await tell({ status: 'waiting_free_doctor', location: null });
  expect(screen.getByText('Cancel the consultation')).toBeOnTheScreen();

  await pressBack();
  // Back closes the screen, yet the store still holds the consultation, with the topics the
  // server's record brought.
  expect([openScreens(), stored()]).toMatchObject([[], { id: 9, consultationCategoryId: topics }]);
});

test.each(['in_queue', 'in_progress'])(
  'a doctor who has accepted and does not come can be given up after a while: %s',
  async (state) => {
    const accepted = { location: { name: 'Dr Basel' }, accepted_date: momentOf(Date.now()) };
    network.answer(CURRENT, { ...record, ...accepted, status: state, service_provider: 'phone' });
    await open();
    // The limit is 15 minutes: after 14 the button is still missing, and two more make 16. Each
    // look brings a fresh record to the screen.
    await pass(14 * 60_000);
    await act(() => look());
    expect(screen.queryByText('Cancel the consultation')).toBeNull();
    await pass(2 * 60_000);
    await act(() => look());
    expect(screen.getByText('Cancel the consultation')).toBeOnTheScreen();
  },
);

test('asks whether the phone may ring when the doctor comes, and says nothing', async () => {
  // The permission is refused on purpose: the refusal must not raise an alert, and the question is
  // put exactly once.
  const ask = jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  await open();
  expect([ask.mock.calls, alertText()]).toEqual([[['alarms']], undefined]);
});

test('the vitals show what the server has taken', async () => {
  // The answers are used in turn: the first save is refused, the second returns the new weight.
  network.answer('PUT phrs/3', status(422, [{ message: 'Not now' }]), { height: 160, weight: 52 });
  await open();
  await pass(2000);
  expect(screen.queryByText('Smoker')).toBeNull();
  const saveWeight = async () => {
    await press('Modify');
    await fill('weight', '52');
    await press('Save');
  };

  await saveWeight();
  expect(alertText()).toBe('Not now');
  // The alert has to go before the form can be used again.
  act(() => QVAlert.hide());
  await pass(500);
  // A refused save leaves the old weight standing; 52 appears only after the server has taken it.
  expect(screen.getByText('50 Kg')).toBeOnTheScreen();
  await saveWeight();
  await pass(500);
  expect(screen.getByText('52 Kg')).toBeOnTheScreen();
  // Another phone may have corrected it meanwhile.
  expect(network.sent('PUT phrs/3')[1]).not.toHaveProperty('height');
});

// The member has 3 consultations and the plan 5. With the flag at 1 both numbers show, as 3/5;
// with 0 only the 3. The patterns allow one character that is no letter, digit or underscore on
// either side.
test.each([
  [1, /^\W?3\/5\W?$/],
  [0, /^\W?3\W?$/],
] as const)("the plan's number of consultations shows: %i", async (show_consultation_number, count) => {
  const packages = [packageOf(1, '', { show_consultation_number })];
  const subscriptionPlan = { number_of_consultations: 5, packages };
  await open({ subscription: { number_of_consultations: 3, subscriptionPlan } });
  await pass(2000);
  expect(screen.getByTestId('consultationCount')).toHaveTextContent(count);
});

test("a banner takes the cards' place until the line of the call is pressed", async () => {
  network.answer('GET banners', [{ ads_banner_id: 1, imageUrl: 'https://example.com/banner.png' }]);
  await open();
  await pass(2000);
  expect(screen.queryByText(/^While you're waiting/)).toBeNull();
  // Pressing the line of the call sets hideEntertainment back to false, which returns the cards.
  await press('Call');
  expect(screen.getByText(/^While you're waiting/)).toBeOnTheScreen();
  // The patient is 15 and has no other trait that picks a zone, so the general one is asked for,
  // and just once.
  expect(network.sent('GET banners')).toMatchObject([{ zone_name: 'web_sponsored_waiting_room' }]);
});
