import { rememberScreen } from '#/core/navigation';
import type { ProcessedToken } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { beginPayment, expectPayment, rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import type { Upgrade } from './paymentContext';

/** A purchase through the card processor: by a typed card, a saved one or a wallet. */
export type Purchase = Upgrade & {
  plan?: PlanPaymentOption;
  navigation: Navigation;
  /** The card replaces that of the member's subscription, which is then renewed. */
  updatePaymentInfo?: boolean;
};

export const factsOf = ({ plan, upgradeSubscription, updatePaymentInfo }: Purchase) => ({
  methodType: plan?.key,
  planId: plan?.qvo_subscription_plan_id,
  upgradeSubscription,
  updatePaymentInfo,
});

/** The result screen reads the member before it believes this. */
export function showFailure(purchase: Purchase, reason?: string | string[], isUnconfirmed = false): void {
  const text = [reason ?? []].flat().join('\n');
  if (text) Constants.paymentError = (Constants.paymentError ?? '') + text;
  purchase.navigation.navigate('QVCompleteSubscriptionPopUp', {
    ...factsOf(purchase),
    isSuccess: false,
    isUnconfirmed,
  });
}

/**
 * Goes on to the page that completes the payment. An answer without one is a failure, whatever its code. Only the
 * member who has paid is told: another may have signed in meanwhile.
 */
export async function afterToken(
  purchase: Purchase,
  processing: Promise<ApiResponse<ProcessedToken>>,
): Promise<void> {
  const [isSameMember, isInFront] = [rememberMember(), rememberScreen()];
  const planId = purchase.plan?.qvo_subscription_plan_id;
  const endPayment = beginPayment(planId);
  const { code, data } = await processing;
  if (!isSameMember()) return;
  const webViewUrl = data?.redirectUrl;
  if (webViewUrl) {
    endPayment();
    // Nothing is paid before the bank's page, and who has left takes the payment for abandoned.
    if (isInFront()) {
      purchase.navigation.navigate('QV3DSecurePaymentVC', { ...factsOf(purchase), webViewUrl });
    }
    return;
  }
  const isLost = code !== 200 && !isRefusal(code);
  if (isRefusal(code)) endPayment();
  else if (isLost) expectPayment();
  else rememberPayment(planId);
  if (isInFront()) showFailure(purchase, data?.errors?.['*'], isLost);
}
