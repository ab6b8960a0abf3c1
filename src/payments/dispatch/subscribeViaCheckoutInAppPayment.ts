import { QVBridge } from '#/bridge/QVBridge';
import { preparePayment, processCheckoutToken } from '#/core/endpoints/subscriptions';
import { rememberScreen } from '#/core/navigation';
import type { PreparedPayment } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { type ApplePayment, canMakeApplePayments, requestApplePay } from '#/platform/vendors/wallets';
import { dollarsToday, priceToday } from '#/subscriptions/shared/plans/prices';
import { afterToken, showFailure } from './afterToken';
import { orderOf, type PaymentContext } from './paymentContext';

/** By then the wallet's sheet is up, and it is the member who is waited for. */
const LOADER_STOPS_AFTER = 3000;

type Authorised = Partial<ApplePayment>;

/** Google Pay on Android, Apple Pay on iOS. */
export async function subscribeViaCheckoutInAppPayment(context: PaymentContext): Promise<void> {
  const { plan, loader, upgradeSubscription = 0 } = context;
  const isInFront = rememberScreen();
  const { code, data: prepared = {} } = await preparePayment({
    ...orderOf(plan),
    sub_payment_method_id: plan.qvo_checkout_payment_method_id,
    upgrade_subscription: upgradeSubscription,
  });
  if (!isInFront()) return;

  const timer = setTimeout(() => loader?.current?.hide(), LOADER_STOPS_AFTER);
  const authorised = code === 200 ? await askWallet(plan, prepared).catch((): Authorised => ({})) : {};
  clearTimeout(timer);
  if (authorised === 'left') return;
  if (!isInFront()) {
    authorised.complete?.(false).catch(() => {});
    return;
  }
  if (!authorised.token) return showFailure(context);

  loader?.current?.show();
  const processing = processCheckoutToken({
    cko_card_token: authorised.token,
    qvo_checkout_checkout_request_initiation_id: prepared.qvo_checkout_checkout_request_initiation_id,
  });
  processing.then(({ data }) => authorised.complete?.(Boolean(data?.redirectUrl)).catch(() => {}));
  await afterToken(context, processing);
}

/** What the wallet's sheet shows, and the member agrees to. A member of another country may be in Saudi Arabia. */
function walletPrice(plan: PlanPaymentOption, config: PreparedPayment['payment_config']) {
  const isSaudi = Constants.FORCE_PRICE_LOCAL_IN_APP_SA && Constants.COUNTRY_CODE === 'SA';
  const isLocal = plan.currency === (isSaudi ? 'SAR' : config?.currency_code);
  const price = isLocal ? priceToday(plan) : dollarsToday(plan);
  return { ...price, countryCode: isLocal && isSaudi ? 'SA' : config?.country_code };
}

/** Gives no token when something is missing. Closing the wallet's sheet is no failure. */
async function askWallet(plan: PlanPaymentOption, prepared: PreparedPayment): Promise<Authorised | 'left'> {
  const { checkout_public_key, payment_config: config } = prepared;
  const { amount: price, currency: currencyCode, countryCode } = walletPrice(plan, config);
  const amount = String(price);
  if (!checkout_public_key || !config?.currency_code || Number.isNaN(price)) return {};

  if (device.os === 'android') {
    return QVBridge.startCheckoutInAppPayment({
      price: amount,
      checkout_public_key,
      qvo_checkout_checkout_request_initiation_id: prepared.qvo_checkout_checkout_request_initiation_id,
      payment_config: config,
      mode: Constants.ProductionMode ? 'live' : 'test',
      currencyCode,
    }).catch(() => 'left' as const);
  }

  const { merchant_identifier, supported_networks, display_name } = config;
  if (!merchant_identifier || !supported_networks || !display_name || !countryCode) return {};
  if (!(await canMakeApplePayments())) return {};
  return requestApplePay({
    merchantIdentifier: merchant_identifier,
    supportedNetworks: supported_networks.map((name) => name.toLowerCase()),
    countryCode,
    currencyCode,
    paymentSummaryItems: [{ label: display_name, amount }],
  }).catch(() => 'left' as const);
}
