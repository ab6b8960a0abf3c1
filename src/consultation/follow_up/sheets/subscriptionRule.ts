import { type Booking, forgetBooking, keepBooking } from '#/consultation/follow_up/booking/unfinishedBooking';
import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { hasAccess } from '#/subscriptions/shared/hasAccess';
import { isSubscribed, isUsedUp } from '#/subscriptions/shared/planRules';
import { showWayToPlan } from '#/subscriptions/shared/wayToPlan';
import { askWhether } from '#/ui/overlays/askFirst';

/** Whether the member's subscription allows a follow-up. Where it doesn't, the way to a plan opens, and `next` waits. */
export function checkSubscription(next?: TargetRoute): boolean {
  const isAllowed = isSubscribed(currentMember());
  if (!isAllowed) showWayToPlan(next);
  return isAllowed;
}

/**
 * The same before a booked one is given up for another. It may be what has used up the plan, or another consultation was:
 * nobody knows whether there will be a new one, and the member may rather keep what they have.
 */
export async function mayReplace(form: { name: 'QVBookFollowUp'; params: Booking }): Promise<boolean> {
  if ((await hasAccess()) !== false) return true;
  if (!isUsedUp(currentMember()?.subscription)) return checkSubscription(form);
  // A restart takes up only what was confirmed.
  forgetBooking();
  const isMeant = await askWhether({
    title: t('medicalConsHaveReachedLimit'),
    body: t('replacingMayLose'),
    drops: t('replaceAppointment'),
    no: t('keepAppointment'),
  });
  if (isMeant) keepBooking(form.params);
  return Boolean(isMeant);
}
