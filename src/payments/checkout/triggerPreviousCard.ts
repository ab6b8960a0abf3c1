import { preparePayment, processCheckoutToken } from '#/core/endpoints/subscriptions';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { afterToken, type Purchase } from '../dispatch/afterToken';
import { mayPay } from '../dispatch/mayPay';

/** Pays with a card that the processor keeps. No coupon goes with it, and going back in time calls it off. */
export async function triggerPreviousCard(
  purchase: Purchase,
  qvo_checkout_details_id: number,
): Promise<void> {
  if (!(await mayPay(purchase))) return;
  const { data: prepared } = await preparePayment({
    qvo_subscription_plan_id: purchase.plan?.qvo_subscription_plan_id,
    sub_payment_method_id: purchase.plan?.qvo_checkout_payment_method_id,
    upgrade_subscription: purchase.upgradeSubscription,
  });
  if (!purchase.navigation.isFocused()) return;
  const initiationId = prepared?.qvo_checkout_checkout_request_initiation_id;
  if (!initiationId) return QVAlert.show({ title: t('payment_error_retry_again_later') });

  const processing = processCheckoutToken({
    qvo_checkout_details_id,
    qvo_checkout_checkout_request_initiation_id: initiationId,
  });
  await afterToken(purchase, processing);
}
