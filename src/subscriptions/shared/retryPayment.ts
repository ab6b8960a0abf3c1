import { trackEvent } from '#/core/analytics';
import { renewSubscription } from '#/core/endpoints/subscriptions';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';

/** Has the card of a suspended subscription charged once more, and tells the member how it went. */
export async function retryPayment(): Promise<boolean> {
  trackEvent('Suspended retry clicked');
  const response = await renewSubscription({});
  if (response.code === 200) showSuccessMessage(response);
  else showAllResponseMessage(response);
  return response.code === 200;
}
