import type { Subscription } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';

/** How much of the member's plan is left: "1 of 8 left". Empty where nobody knows. */
export function planLeft(subscription?: Subscription | null): string {
  const { subscriptionPlan: plan, number_of_consultations: used } = subscription ?? {};
  if (!plan) return '';
  const limit = Number(plan.number_of_consultations);
  if (!limit) return t('asManyAsNeeded');
  return used === undefined ? '' : t('leftOf', Math.max(0, limit - used), limit);
}
