/*
 * Charges a saved card in two requests: the first prepares the payment and returns an initiation
 * id, the second joins that id to the card.
 */
import { preparePayment, processCheckoutToken } from '#/core/endpoints/subscriptions';
import { isRefusal } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { afterToken, type Purchase } from '../dispatch/afterToken';
import { agreesToPrice } from '../dispatch/agreesToPrice';
import { mayPay } from '../dispatch/mayPay';
import { orderOf } from '../dispatch/paymentContext';

/** Pays with a card that the processor keeps. Going back in time calls it off. */
export async function triggerPreviousCard(
  purchase: Purchase,
  qvo_checkout_details_id: number,
): Promise<void> {
  if (!(await mayPay(purchase))) return;
  // Run together to save a wait, so the payment may be prepared before the member has agreed to
  // the price. That is why the charge comes only after both.
  const [response, isAgreed] = await Promise.all([
    preparePayment({
      ...(purchase.plan && orderOf(purchase.plan)),
      sub_payment_method_id: purchase.plan?.qvo_checkout_payment_method_id,
      upgrade_subscription: purchase.upgradeSubscription,
    }),
    agreesToPrice(purchase),
  ]);
  // Checked after the wait and before the charge, the last point at which leaving the screen stops
  // it.
  if (!isAgreed || !purchase.navigation.isFocused()) return;
  if (isRefusal(response.code)) return showAllResponseMessage(response);
  const initiationId = response.data?.qvo_checkout_checkout_request_initiation_id;
  if (!initiationId) return QVAlert.show({ title: t('payment_error_retry_again_later') });

  // Not awaited here: `afterToken` receives the running request and deals with its outcome.
  const processing = processCheckoutToken({
    qvo_checkout_details_id,
    qvo_checkout_checkout_request_initiation_id: initiationId,
  });
  await afterToken(purchase, processing);
}
