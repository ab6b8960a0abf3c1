import type { Member } from '#/core/records/member';
import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import type { ApiResponse } from '#/core/service/serviceClient';

type Purchase = {
  /** The member's record as it stood before the payment. */
  before?: Member | null;
  upgradeSubscription?: 0 | 1;
  /** The plan that was bought. */
  planId?: number;
};

/** Other dates, an active subscription that was not, or fewer used consultations: only a new period brings these. */
function hasNewPeriod(old?: Subscription | null, fresh?: Subscription | null): boolean {
  const isActive = (one?: Subscription | null) =>
    one?.qvo_subscription_status_id === SubscriptionStatus.active;
  return (
    fresh?.start_date !== old?.start_date ||
    fresh?.next_payment_date !== old?.next_payment_date ||
    (isActive(fresh) && !isActive(old)) ||
    Number(fresh?.number_of_consultations) < Number(old?.number_of_consultations)
  );
}

/** Whether a fresh read of the member proves a purchase. One who upgrades or renews had access before. */
export function isPaid({ code, data }: ApiResponse<Member>, purchase: Purchase): boolean {
  if (code !== 200 || !data?.canAccessService) return false;
  if (!purchase.upgradeSubscription) return true;
  const [old, fresh] = [purchase.before?.subscription, data.subscription];
  if (fresh?.qvo_subscription_plan_id !== old?.qvo_subscription_plan_id) return true;
  const isRenewal = purchase.planId !== undefined && purchase.planId === old?.qvo_subscription_plan_id;
  return isRenewal && hasNewPeriod(old, fresh);
}
