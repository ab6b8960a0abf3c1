import type { Card, CardResult } from '#/bridge/operations';
import { QVBridge } from '#/bridge/QVBridge';
import { preparePayment, processCheckoutToken, updateCardInfo } from '#/core/endpoints/subscriptions';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { t, textFor } from '#/core/text/translate';
import { storedValue } from '#/core/utils/storedValue';
import { renewOnce } from '#/subscriptions/shared/paying/retryPayment';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { afterToken, type Purchase, showFailure } from '../dispatch/afterToken';
import { agreesToPrice } from '../dispatch/agreesToPrice';
import { mayPay } from '../dispatch/mayPay';
import { orderOf } from '../dispatch/paymentContext';
import { textKeyOf } from '../pages/stopRules';
import { type CardData, digitsOf } from './cardRules';

/** The card processor's way of paying that is a typed card. */
const TYPED_CARD = 1;

/** "sent": the service has the card's token. "stays": the member may try again with what was typed. */
type CardOutcome = 'stays' | 'sent' | 'renewed';

/** The processor's key for one payment, and the service's id of it, or the text key of why there is none. */
type Checkout = { key?: string; id?: number | string; error?: string };

const NO_LINE = { error: 'connectionIssue' };

export async function payByCard(card: CardData, purchase: Purchase): Promise<CardOutcome> {
  const { plan, navigation, updatePaymentInfo, upgradeSubscription } = purchase;
  // A renewal asks by itself.
  if (!updatePaymentInfo && !(await mayPay(purchase))) return 'stays';
  const [{ key, id, error: notOpened }, isAgreed] = await Promise.all([
    openCheckout(purchase),
    agreesToPrice(purchase),
  ]);
  // One who has gone back takes the payment for abandoned, and may be starting another. A logout closes the form too.
  if (!isAgreed || !navigation.isFocused()) return 'stays';
  if (!key) return refuse(notOpened);

  const { redirectURL, token, error } = await tokenise(card, purchase, key, id).catch(
    (): CardResult => NO_LINE,
  );
  if (!navigation.isFocused()) return 'stays';
  if (redirectURL) {
    navigation.navigate('QV3DSecurePaymentVC', {
      webViewUrl: redirectURL,
      planId: plan?.qvo_subscription_plan_id,
      payment_type_id: plan?.payment_type_id,
      methodType: 'credit_card',
      upgradeSubscription,
    });
    return 'stays';
  }
  if (!token) {
    if (!updatePaymentInfo) return refuse(error);
    showFailure(purchase, error && reasonText(error));
    return 'stays';
  }
  if (updatePaymentInfo) return replaceCard(token, purchase);

  const processing = processCheckoutToken({
    cko_card_token: token,
    qvo_checkout_checkout_request_initiation_id: id,
  });
  await afterToken(purchase, processing);
  return 'sent';
}

async function openCheckout({ plan, updatePaymentInfo, upgradeSubscription }: Purchase): Promise<Checkout> {
  if (plan) {
    return prepare({
      ...orderOf(plan),
      sub_payment_method_id: plan.qvo_checkout_payment_method_id,
      upgrade_subscription: upgradeSubscription,
    });
  }
  if (!updatePaymentInfo) return {};
  const key = await storedCheckoutKey();
  const planId = currentMember()?.subscription?.qvo_subscription_plan_id;
  if (key || !planId) return { key };
  return prepare({ qvo_subscription_plan_id: planId, sub_payment_method_id: TYPED_CARD });
}

async function prepare(order: object): Promise<Checkout> {
  const response = await preparePayment(order);
  const { code, data } = response;
  if (!code) return NO_LINE;
  // A coupon, for one, can have expired since the price was shown.
  if (isRefusal(code)) return { error: getErrorMsg(response) };
  const id = data?.qvo_checkout_checkout_request_initiation_id;
  return id ? { id, key: data.checkout_public_key } : { id: data?.checkout_id, key: data?.checkout_id };
}

async function storedCheckoutKey(): Promise<string | undefined> {
  const keys = await storedValue<{ prod?: string; stg?: string }>('CHECKOUT_SDK_KEYS');
  return keys?.[Constants.ProductionMode ? 'prod' : 'stg'];
}

async function tokenise(typed: CardData, { plan }: Purchase, key: string, id: Checkout['id']) {
  const cNumber = digitsOf(typed.cardNumber);
  const card: Card = {
    mode: Constants.ProductionMode ? 'live' : 'test',
    holder: typed.holder,
    cNumber,
    cvv: digitsOf(typed.cvv),
    expireMonth: digitsOf(typed.month).padStart(2, '0'),
    expireYear: digitsOf(typed.year),
    paymentBrand: cNumber.startsWith('4') ? 'VISA' : 'MASTER',
    checkoutID: key,
    checkout_public_key: key,
    qvo_checkout_checkout_request_initiation_id: id,
  };
  if (plan?.payment_type_id !== Constants.paymentMethodsIDs.credit_card)
    return QVBridge.startCheckoutPayment(card);
  return QVBridge.submitTransaction({
    ...card,
    holder: card.holder ?? `Qelvora ${key}`,
    expireYear: card.expireYear.length > 2 ? card.expireYear : `20${card.expireYear}`,
  });
}

async function replaceCard(token: string, { navigation }: Purchase): Promise<CardOutcome> {
  const isSameMember = rememberMember();
  const update = await updateCardInfo({ token });
  const response = update.code === 200 && isSameMember() ? await renewOnce() : update;
  if (!isSameMember()) return 'stays';
  if (response.code !== 200) {
    showAllResponseMessage(response);
    return 'stays';
  }
  showSuccessMessage(response, { onClose: () => navigation.isFocused() && navigation.goBack() });
  return 'renewed';
}

/** Our text for the processor's error, or else its own words. */
const reasonText = (error: string): string => textFor(textKeyOf(error), t(error));

function refuse(error?: string): CardOutcome {
  QVAlert.show({ title: error ? reasonText(error) : t('payment_error_retry_again_later') });
  return 'stays';
}
