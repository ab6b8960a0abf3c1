import { requestGooglePay } from '#/platform/vendors/wallets';
import type { Operations } from './operations';
import { askProcessor } from './processor';

/** The name by which Google knows the processor. */
const GATEWAY = process.env.EXPO_PUBLIC_GOOGLE_PAY_GATEWAY || 'example';

/** Rejects when the member leaves the sheet. A wallet or a processor that fails gives no token. */
export const startCheckoutInAppPayment: Operations['startCheckoutInAppPayment'] = async (payment) => {
  const config = payment.payment_config;
  const sealedCard = await requestGooglePay({
    // Google knows "20.50", and no "20.5".
    total: { label: config.display_name ?? '', amount: Number(payment.price).toFixed(2) },
    currencyCode: payment.currencyCode,
    countryCode: config.country_code,
    supportedNetworks: config.supported_networks ?? [],
    gatewayConfig: { gateway: GATEWAY, gatewayMerchantId: payment.checkout_public_key },
    isLive: payment.mode === 'live',
  }).catch(() => undefined);
  if (sealedCard === null) throw new Error('The member left the Google Pay sheet.');
  if (!sealedCard) return {};
  return askProcessor(payment, 'tokens', { type: 'googlepay', token_data: sealedCard }).catch(() => ({}));
};
