import { trackEvent } from '#/core/analytics';
import { renewSubscription } from '#/core/endpoints/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { chargeOnce } from './chargeOnce';

/** Charges the card of the member's subscription for its plan. */
export function renewOnce() {
  const planId = currentMember()?.subscription?.qvo_subscription_plan_id;
  return chargeOnce(planId, () => renewSubscription({}), true);
}

/** Has the card of a suspended subscription charged once more, and tells the member how it went. */
export async function retryPayment(): Promise<boolean> {
  trackEvent('Suspended retry clicked');
  const response = await renewOnce();
  if (response.code === 200) showSuccessMessage(response);
  else showAllResponseMessage(response);
  return response.code === 200;
}
