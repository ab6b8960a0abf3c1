/*
 * Checks that reading the member again is enough to have a waiting free subscription taken up.
 */
import { pass, signIn, store } from '#/testing/app';
import { network } from '#/testing/network';
import { updateSubscriptionStatus } from './updateSubscriptionStatus';

test('a free subscription that waits for the member is taken up once, from the partner who gives it', async () => {
  const gift = { plan_id: 12, payment_type_id: 13, partner_id: 4 };
  await signIn();
  network.answer('GET members/current-info', { member_id: 7, pendingFreeSubscription: gift });
  network.answer('POST subscriptions', {});
  store.dispatch(updateSubscriptionStatus());
  await pass();
  // Comparing the whole list also proves that a single request was sent, with no fields beyond the
  // three.
  expect(network.sent('POST subscriptions')).toEqual([gift]);
});
