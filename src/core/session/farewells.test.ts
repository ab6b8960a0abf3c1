/*
 * Plays logouts against a simulated network and checks what the servers hear once the member has
 * left. Most tests sign in, call endSession and then logoutAction, and let pending work run with
 * pass. What is still owed stands as a JSON list in one chain entry, which is removed when the
 * list empties, so an undefined entry means that nothing is left to say. Two tests start offline
 * and emit lineIsBack, which ends the wait between two rounds.
 */
import { events } from '#/core/events';
import { postConsultation } from '#/core/store/actions';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { pass, signIn, store, tokenPair } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { begunHere } from './begunHere';
import { endSession } from './endSession';
import { farewell, sayFarewells } from './farewells';
import { getFromChain, saveInChain } from './secureStore';
import { logoutAction } from './session';

const LOGOUT = 'POST members/logout';
const bearers = () =>
  network.requests
    .filter(({ operation }) => operation === LOGOUT)
    .map(({ headers, data }) => [headers.Authorization, data?.registration_id]);
const owed = () => getFromChain('farewells');

test('what the last run could not say is said at the next start', async () => {
  const left = { accessToken: 'old', refreshToken: 'refresh', registration_id: 'phone' };
  await saveInChain('farewells', '', JSON.stringify([{ kind: 'session', to: left, since: Date.now() }]));
  network.answer(LOGOUT, {});
  await signIn({ userId: 8 });
  // Both rounds read the same list, and the second joins the sending already underway for that
  // entry, hence a single request.
  await Promise.all([sayFarewells(), sayFarewells()]);
  expect(bearers()).toEqual([['Bearer old', 'phone']]);
  expect(await owed()).toBeUndefined();
});

test('a server hears of each logout as soon as there is a line, with the token of who has left', async () => {
  network.answer(LOGOUT, offline);
  network.answer('PUT consultations/{id}/cancel', offline);
  for (const userId of [7, 8]) {
    await signIn({ userId });
    begunHere.add(userId * 10);
    store.dispatch(postConsultation({ id: userId * 10, medium: 'Chat', reached: 'sent' }));
    await keyValue.set('registeredToken', `phone of ${userId}`);
    // Not awaited, but it must come before logoutAction: it takes the running consultation and the
    // user id from the store before its first await.
    endSession();
    logoutAction(store.dispatch);
    await pass();
  }
  expect((await owed())?.password).toContain('phone of 7');
  const before = bearers().length;
  network.answer(LOGOUT, {});
  network.answer('PUT consultations/{id}/cancel', {});
  events.emit('lineIsBack');
  await pass();
  const { accessToken } = tokenPair();
  // The expected token is the same for both members, so the registration id tells whose logout
  // each one is.
  expect(bearers().slice(before)).toEqual([
    [`Bearer ${accessToken}`, 'phone of 7'],
    [`Bearer ${accessToken}`, 'phone of 8'],
  ]);
  expect(network.operations()).toEqual(
    expect.arrayContaining(['PUT consultations/70/cancel', 'PUT consultations/80/cancel']),
  );
  expect(await owed()).toBeUndefined();
});

test('who is back before the server has heard keeps the doctor, and registers the phone again', async () => {
  jest.spyOn(push, 'getToken').mockResolvedValue('push-token');
  network.answer('PUT consultations/{id}/cancel', offline);
  await signIn();
  begunHere.add(70);
  store.dispatch(postConsultation({ id: 70, medium: 'Chat', reached: 'sent' }));
  endSession();
  logoutAction(store.dispatch);
  await pass();
  await signIn();
  const before = network.requests.length;
  network.answer('PUT consultations/{id}/cancel', {});
  network.answer(LOGOUT, {});
  network.answer('POST members/register-device', {});
  events.emit('lineIsBack');
  await pass();
  // The list is exact: a cancel would show here. With the same member signed in again it is
  // skipped, and the phone registers only after the logout was heard.
  expect(network.operations().slice(before)).toEqual([LOGOUT, 'POST members/register-device']);
});

test('who logs out leaves the consultation that somebody else has begun on another phone', async () => {
  network.answer(LOGOUT, {});
  await signIn();
  // Without begunHere.add(70), endsAtLogout finds nothing to cancel.
  store.dispatch(postConsultation({ id: 70, medium: 'Chat', reached: 'sent' }));
  endSession();
  logoutAction(store.dispatch);
  await pass();
  expect([bearers().length, network.sent('PUT consultations/{id}/cancel')]).toEqual([1, []]);
});

test('a session whose token has run out meanwhile is renewed to be ended', async () => {
  // The 401 leads to a renewal, which owes a new farewell with the new pair while the old one is
  // dropped.
  network.answer(LOGOUT, status(401), {});
  network.answer('POST members/refresh-token', { accessToken: 'next', refreshToken: 'next refresh' });
  await signIn();
  endSession();
  logoutAction(store.dispatch);
  await pass();
  expect(bearers().at(-1)?.[0]).toBe('Bearer next');
  expect(await owed()).toBeUndefined();
});

test('one that fails keeps no other from being said, and is dropped in the end', async () => {
  const [dead, alive] = [jest.fn().mockRejectedValue(new Error()), jest.fn().mockResolvedValue(true)];
  farewell('dead', dead)(1);
  await farewell('alive', alive)(2);
  await pass();
  expect(alive).toHaveBeenCalledTimes(1);
  // After 31 days the entry is past its limit of 30, so the next round drops it without calling
  // dead.
  await pass(31 * 24 * 60 * 60 * 1000);
  expect(await owed()).toBeUndefined();
});
