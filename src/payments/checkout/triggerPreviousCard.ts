import { preparePayment, processCheckoutToken } from '#/core/endpoints/subscriptions';
import type { SavedCard } from '#/core/records/payments';
import { isRefusal } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { paymentAfter } from '#/subscriptions/shared/nextPayment';
import { moneyText, priceToday } from '#/subscriptions/shared/prices';
import { askWhether } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { afterToken, type Purchase } from '../dispatch/afterToken';
import { agreesToPrice } from '../dispatch/agreesToPrice';
import { mayPay } from '../dispatch/mayPay';
import { processorOrder } from '../dispatch/paymentContext';

/** Pays with a card that the processor keeps. Going back in time calls it off. */
export async function triggerPreviousCard(
  purchase: Purchase,
  { qvo_checkout_details_id, card_last_4_digits = '' }: SavedCard,
): Promise<void> {
  const { plan = {} } = purchase;
  // Its row looks like any other, and may have been touched by mistake.
  const isMeant = await askWhether({
    title: t('payWithKeptCard', leftToRight(moneyText(priceToday(plan))), card_last_4_digits),
    body: paymentAfter(plan),
    yes: t('payIt'),
    no: t('back'),
  });
  // The question may have stood there for minutes, and the family have paid on another phone.
  if (!isMeant || !(await mayPay(purchase)) || !purchase.navigation.isFocused()) return;
  const [response, isAgreed] = await Promise.all([
    preparePayment(processorOrder(purchase)),
    agreesToPrice(purchase),
  ]);
  if (!isAgreed || !purchase.navigation.isFocused()) return;
  if (isRefusal(response.code)) return showAllResponseMessage(response);
  const initiationId = response.data?.qvo_checkout_checkout_request_initiation_id;
  if (!initiationId) return QVAlert.show({ title: t('payment_error_retry_again_later') });

  const processing = processCheckoutToken({
    qvo_checkout_details_id,
    qvo_checkout_checkout_request_initiation_id: initiationId,
  });
  await afterToken(purchase, processing);
}
