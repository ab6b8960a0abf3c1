import { logoutFunction } from '#/core/session/tokens';
import { updateUserInfo } from '#/core/store/actions';
import { signIn, store } from '#/testing/app';
import { optionOf } from '#/testing/options';
import { keepBill, openBills } from './openBill';

const BILLS = { 7400: 42, 7500: 43 };

const shown = () => openBills().map(({ reference, isNeedless }) => [reference, isNeedless]);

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
  const subscription = { qvo_subscription_plan_id: 43 };
  store.dispatch(updateUserInfo({ canAccessService: true, subscription }));
  expect(shown()).toEqual([[7400, true]]);
});

test('bills outlast a session that has run out, for the one who has them to pay', async () => {
  await logoutFunction();
  store.dispatch(updateUserInfo({ userId: 8 }));
  expect(shown()).toEqual([]);
  store.dispatch(updateUserInfo({ userId: 7 }));
  expect(shown()).toHaveLength(2);
});
