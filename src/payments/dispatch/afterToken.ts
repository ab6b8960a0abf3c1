import type { ProcessedToken } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import type { Upgrade } from './paymentContext';

/** A purchase through the card processor: by a typed card, a saved one or a wallet. */
export type Purchase = Upgrade & { plan?: PlanPaymentOption; navigation: Navigation };

const factsOf = ({ plan, upgradeSubscription }: Purchase) => ({
  methodType: plan?.key,
  planId: plan?.qvo_subscription_plan_id,
  upgradeSubscription,
});

/** The result screen reads the member before it believes this. */
export function showFailure(purchase: Purchase, reason?: string | string[]): void {
  const text = [reason ?? []].flat().join('\n');
  if (text) Constants.paymentError = (Constants.paymentError ?? '') + text;
  purchase.navigation.navigate('QVCompleteSubscriptionPopUp', {
    ...factsOf(purchase),
    subMethodType: '',
    isSuccess: false,
  });
}

/** Goes on to the page that completes the payment. An answer without one is a failure, whatever its code. */
export function afterToken(purchase: Purchase, answer?: ProcessedToken): void {
  const webViewUrl = answer?.redirectUrl;
  if (webViewUrl) purchase.navigation.navigate('QV3DSecurePaymentVC', { ...factsOf(purchase), webViewUrl });
  else showFailure(purchase, answer?.errors?.['*']);
}
