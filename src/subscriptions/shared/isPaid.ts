import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';

type Purchase = {
  /** The member's record as it stood before the payment. */
  before?: Member | null;
  upgradeSubscription?: 0 | 1;
  /** The plan that was bought. */
  planId?: number;
};

/** A new period of the same plan changes at least one of these. */
const PERIOD = [
  'qvo_subscription_status_id',
  'start_date',
  'next_payment_date',
  'number_of_consultations',
] as const;

/** Whether a fresh read of the member proves a purchase. One who upgrades or renews had access before. */
export function isPaid({ code, data }: ApiResponse<Member>, purchase: Purchase): boolean {
  if (code !== 200 || !data?.canAccessService) return false;
  if (!purchase.upgradeSubscription) return true;
  const [old, fresh] = [purchase.before?.subscription, data.subscription];
  if (fresh?.qvo_subscription_plan_id !== old?.qvo_subscription_plan_id) return true;
  const isRenewal = purchase.planId !== undefined && purchase.planId === old?.qvo_subscription_plan_id;
  return isRenewal && PERIOD.some((field) => fresh?.[field] !== old?.[field]);
}
