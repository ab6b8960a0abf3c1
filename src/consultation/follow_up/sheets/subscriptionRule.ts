import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { showWayToPlan } from '#/subscriptions/shared/wayToPlan';

const ACTIVE_OR_RUNNING_OUT = [1, 3];

/** Whether the member's subscription allows a follow-up. Where it doesn't, the way to a plan opens, and `next` waits. */
export function checkSubscription(next?: TargetRoute): boolean {
  const status = Number(currentMember()?.subscription?.qvo_subscription_status_id);
  const isAllowed = ACTIVE_OR_RUNNING_OUT.includes(status);
  if (!isAllowed) showWayToPlan(next);
  return isAllowed;
}
