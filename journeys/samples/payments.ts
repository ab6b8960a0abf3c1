import type { Samples } from './sample';

const unbuilt = { isWordless: true, isOneWay: true } as const;

export const paymentSamples = {
  QVNewCreditCard: { ...unbuilt, params: () => ({ item: { plans: [] } }) },
  QVCreditCardPayment: unbuilt,
  QV3DSecurePaymentVC: { ...unbuilt, params: ({ url }) => ({ webViewUrl: `${url}/web/about` }) },
} satisfies Samples;
