import { rememberScreen } from '#/core/navigation';
import type { ProcessedToken } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import {
  beginPayment,
  expectPayment,
  isPaymentOpen,
  rememberPayment,
} from '#/subscriptions/shared/earlierPayment';
import { showToast } from '#/ui/overlays/toast';
import { sayFailure } from '../shared/sayFailure';
import type { Upgrade } from './paymentContext';

/** A purchase through the card processor: by a typed card, a saved one or a wallet. */
export type Purchase = Upgrade & {
  plan?: PlanPaymentOption;
  navigation: Navigation;
  /** The card replaces that of the member's subscription, which is renewed at once if it is held up. */
  updatePaymentInfo?: boolean;
};

export const factsOf = ({ plan, upgradeSubscription, updatePaymentInfo }: Purchase) => ({
  methodType: plan?.key,
  planId: plan?.qvo_subscription_plan_id,
  upgradeSubscription,
  updatePaymentInfo,
});

/** The result screen reads the member before it believes this. */
export function showFailure(purchase: Purchase, reason = '', isUnconfirmed = false): void {
  if (reason) Constants.paymentError = (Constants.paymentError ?? '') + reason;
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
  const stopWatching = purchase.navigation.addListener(
    'beforeRemove',
    () => isSameMember() && showToast(t('paymentIsSent')),
  );
  const { code, data } = await processing;
  stopWatching();
  if (!isSameMember()) return;
  const webViewUrl = data?.redirectUrl;
  if (webViewUrl) {
    if (isInFront()) {
      endPayment();
      purchase.navigation.navigate('QV3DSecurePaymentVC', { ...factsOf(purchase), webViewUrl });
      return;
    }
    // Who has left never sees the page, but a card that needs no confirmation is charged by now.
    expectPayment(true);
    await readMember();
    if (isSameMember() && isPaymentOpen()) showToast(t('payAgainTitle'));
    return;
  }
  const isLost = code !== 200 && !isRefusal(code);
  if (isRefusal(code)) endPayment();
  else if (isLost) expectPayment();
  else rememberPayment(planId);
  const reason = [data?.errors?.['*'] ?? []].flat().join('\n');
  if (isInFront()) showFailure(purchase, reason, isLost);
  // Who has left was told that they would hear how it ends.
  else if (!isLost) showToast(t('paymentGenericError'), { body: sayFailure(reason, 'errorWhenPlaceOrder') });
}
