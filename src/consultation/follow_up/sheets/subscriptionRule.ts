import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { isSubscribed } from '#/subscriptions/shared/planRules';
import { showWayToPlan } from '#/subscriptions/shared/wayToPlan';

/** Whether the member's subscription allows a follow-up. Where it doesn't, the way to a plan opens, and `next` waits. */
export function checkSubscription(next?: TargetRoute): boolean {
  const isAllowed = isSubscribed(currentMember());
  if (!isAllowed) showWayToPlan(next);
  return isAllowed;
}
