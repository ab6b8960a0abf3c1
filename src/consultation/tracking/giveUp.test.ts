/*
 * Counts the cancels that reach a faked network after the member has left a consultation. `giveUp`
 * pauses 10 seconds between tries, so the time that passes here leaves room for a second try to
 * show itself.
 */
import { cancelConference } from '#/core/endpoints';
import { logoutAction } from '#/core/session/session';
import { pass, signIn, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { giveUp, isGivenUp } from './giveUp';

beforeEach(() => signIn());

test('one that is left is cancelled, also when an earlier cancel turns out to have arrived', async () => {
  network.answer('PUT consultations/4/cancel', offline);
  network.answer('GET consultations/4', offline, { status: 'closed' });
  // This cancel of consultation 4 goes first, unanswered; the one for 5 must still go out, and
  // just once.
  await cancelConference({ consultation_id: 4 });
  network.answer('PUT consultations/5/cancel', { consultation_id: 5 });
  giveUp(5);
  await pass(10_000);
  expect(network.sent('PUT consultations/5/cancel')).toHaveLength(1);
});

test("a cancel that is still owed is not sent in the next member's name", async () => {
  // A 500 while the consultation is still in progress leaves the cancel owed, so `giveUp` would
  // try again.
  network.answer('PUT consultations/5/cancel', status(500));
  network.answer('GET consultations/5', { status: 'in_progress' });
  giveUp(5);
  await pass();
  logoutAction(store.dispatch);
  await signIn({ userId: 8, member_id: 8 });
  // Three pauses long: the loop finds another session after its first pause and stops.
  await pass(30_000);
  expect([network.sent('PUT consultations/5/cancel').length, isGivenUp(5)]).toEqual([1, false]);
});
