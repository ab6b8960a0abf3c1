import { SubscriptionStatus } from '#/core/records/subscriptions';
import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { hasAccess } from '#/subscriptions/shared/hasAccess';
import { isSubscribed } from '#/subscriptions/shared/plans/planRules';
import { showWayToPlan } from '#/subscriptions/shared/wayToPlan';

/** Whether the member's subscription allows a follow-up. Where it doesn't, the way to a plan opens, and `next` waits. */
export function checkSubscription(next?: TargetRoute): boolean {
  const isAllowed = isSubscribed(currentMember());
  if (!isAllowed) showWayToPlan(next);
  return isAllowed;
}

/** The same before an appointment is given up for another. It may be what has used up the plan, and can still be moved. */
export const mayReplace = async (next: TargetRoute): Promise<boolean> =>
  (await hasAccess()) !== false ||
  currentMember()?.subscription?.qvo_subscription_status_id === SubscriptionStatus.limit_exceeded ||
  checkSubscription(next);
