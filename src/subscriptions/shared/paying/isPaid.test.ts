import type { Subscription } from '#/core/records/subscriptions';
import { momentOf } from '#/core/time/moments';
import { isPaid } from './isPaid';

const old: Subscription = {
  qvo_subscription_plan_id: 1,
  qvo_subscription_status_id: 3,
  start_date: momentOf('2026-03-01'),
  next_payment_date: momentOf('2026-04-01'),
  number_of_consultations: 3,
};
const later = momentOf('2026-05-01');

test.each<[string, Subscription, number, boolean]>([
  ['nothing new', {}, 1, false],
  ['a consultation more that was used', { number_of_consultations: 4 }, 1, false],
  ['consultations that are counted anew', { number_of_consultations: 0 }, 1, true],
  ['another start', { start_date: later }, 1, true],
  ['another end', { next_payment_date: later }, 1, true],
  ['a plan that runs again', { qvo_subscription_status_id: 1 }, 1, true],
  ['the old plan renewed, and not the one that was bought', { next_payment_date: later }, 2, false],
  ['the plan that was bought', { qvo_subscription_plan_id: 2 }, 2, true],
])('who had access before and has %s', (_, changed, planId, expected) => {
  const purchase = { before: { subscription: old }, upgradeSubscription: 1, planId } as const;
  const read = (canAccessService: boolean) =>
    isPaid({ code: 200, data: { canAccessService, subscription: { ...old, ...changed } } }, purchase);
  expect([read(true), read(false)]).toEqual([expected, false]);
});
