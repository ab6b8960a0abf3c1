/*
 * Checks how unpaid bills are listed, worded and ended as the member's plan, the date and the
 * session change. Before each test a member signs in and two bills are kept, one second apart. A
 * test then changes the member in the store or moves the clock, and reads the list again, mostly
 * through `shown`.
 */
import { logoutFunction } from '#/core/session/tokens';
import { updateUserInfo } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { pass, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { endBills, keepBill, offerBill, openBills, sayBill } from './openBill';

// Gives playLoop a stop function that does nothing, so no sound is played.
jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

/**
 * Bill references with their plan ids. Keys that look like integers are walked in ascending order,
 * so 7400 is kept before 7500 however they are written here.
 */
const BILLS = { 7400: 42, 7500: 43 };

const shown = () => openBills().map(({ reference, isNeedless }) => [reference, isNeedless]);

// The clock moves on a second after each bill, so that their times differ and the newest-first
// order can be told.
beforeEach(async () => {
  await signIn();
  for (const [reference, qvo_subscription_plan_id] of Object.entries(BILLS)) {
    keepBill({ plan: optionOf('we_accept', { qvo_subscription_plan_id }), reference: Number(reference) });
    jest.setSystemTime(Date.now() + 1000);
  }
});

test('a second bill leaves the first in sight, and the one that is paid makes the other needless', () => {
  expect(shown()).toEqual([
    [7500, false],
    [7400, false],
  ]);
  // Plan 43 belongs to bill 7500, which therefore leaves the list, while 7400 for plan 42 stays
  // and turns needless.
  const subscription = { qvo_subscription_plan_id: 43 };
  store.dispatch(updateUserInfo({ canAccessService: true, subscription }));
  expect(shown()).toEqual([[7400, true]]);
});

// endBills runs while plan 43 is still in force. Only afterwards is access taken away, and then
// neither bill may come back.
test('a bill that was called needless beside a plan is not owed once that is used up', () => {
  store.dispatch(updateUserInfo({ canAccessService: true, subscription: { qvo_subscription_plan_id: 43 } }));
  endBills();
  store.dispatch(updateUserInfo({ canAccessService: false }));
  expect(shown()).toEqual([]);
});

// After 30 days both bills are still listed; only their wording changes. The pattern matches the
// English text.
test('a bill waits for the next wages, and tells when it is old', () => {
  const told = () => openBills().map((bill) => /more than a week old/.test(sayBill(bill).body));
  expect(told()).toEqual([false, false]);
  jest.setSystemTime(Date.now() + 30 * 24 * 60 * 60_000);
  expect(told()).toEqual([true, true]);
});

// The member request fails in both rows, so they differ only in the age of bill 7600.
test.each([
  [0, true],
  [14, false],
])('a bill that is %i days old comes before a question that was left: %s', async (days, isFirst) => {
  network.answer('GET members/current-info', status(500));
  keepBill({ screen: 'QVWeAcceptPayment', plan: optionOf('we_accept'), reference: 7600 });
  jest.setSystemTime(Date.now() + days * 24 * 60 * 60_000);
  // The promise isn't awaited, as the clock has to be moved by hand; the recorded call shows that
  // it was settled within that second, and with what.
  const isOffered = jest.fn();
  offerBill().then(isOffered);
  await pass(1000);
  expect(isOffered.mock.calls).toEqual([[isFirst]]);
});

// Bills go with the member: user 8 sees none of them, and user 7 finds both again after the
// logout.
test('bills outlast a session that has run out, for the one who has them to pay', async () => {
  await logoutFunction();
  store.dispatch(updateUserInfo({ userId: 8 }));
  expect(shown()).toEqual([]);
  store.dispatch(updateUserInfo({ userId: 7 }));
  expect(shown()).toHaveLength(2);
});

// Each row gives the member's plan id, the days from today to the end of service, whether the
// courier was ordered, and the expected isOwed. Day 0 still counts as served; day -1 is over.
test.each([
  ['is owed to the last day of the plan that waits for him', 44, 0, true, true],
  ['is over with that plan', 44, -1, true, undefined],
  ['is needless beside another plan', 42, 0, true, false],
  ['is owed while he is on his way', undefined, 0, true, true],
  ['is none where the server has sent nobody', undefined, 0, false, undefined],
])("a courier's bill %s", (_, qvo_subscription_plan_id, days, isOrdered, isOwed) => {
  const plan = optionOf('AyMakan', { qvo_subscription_plan_id: 44 });
  keepBill({ plan, address: '12 Sea Road', servedUntil: isoDay(today().add(days, 'day')), isOrdered });
  const canAccessService = qvo_subscription_plan_id !== undefined;
  store.dispatch(updateUserInfo({ canAccessService, subscription: { qvo_subscription_plan_id } }));
  // Only the courier's bill has an address, which picks it out from the two kept before. If it
  // isn't listed, the result is undefined.
  expect(openBills().find(({ address }) => address)?.isOwed).toBe(isOwed);
});
