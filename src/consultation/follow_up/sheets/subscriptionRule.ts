import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { hasAccess } from '#/subscriptions/shared/hasAccess';
import { isSubscribed, isUsedUp } from '#/subscriptions/shared/planRules';
import { showWayToPlan } from '#/subscriptions/shared/wayToPlan';

/** Whether the member's subscription allows a follow-up. Where it doesn't, the way to a plan opens, and `next` waits. */
export function checkSubscription(next?: TargetRoute): boolean {
  const isAllowed = isSubscribed(currentMember());
  if (!isAllowed) showWayToPlan(next);
  return isAllowed;
}

/** The same before a booked one is given up for another. That one may be what has used up the plan, and can be moved. */
export const mayReplace = async (next: TargetRoute): Promise<boolean> =>
  (await hasAccess()) !== false || isUsedUp(currentMember()?.subscription) || checkSubscription(next);
