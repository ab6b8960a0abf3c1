/** Method key to payment type id. */
export const paymentMethodsIDs = {
  mobile_number: 9,
  credit_card: 10,
  credit_card_checkout: 11,
  play_store: 12,
  partner_coupon: 13,
  free: 14,
  app_store: 15,
  paypal: 16,
  we_accept: 17,
  fawry: 19,
  fortumo: 20,
  media_world: 21,
  Idex: 22,
  MondiaPay: 23,
  AyMakan: 24,
  MyFatoora: 25,
  efawateercom: 26,
  FortumoNew: 27,
  STCPay: 29,
  threeANet: 31,
  cliq: 33,
} as const;

export type PaymentMethod = keyof typeof paymentMethodsIDs;

/** Payment type id to method key; the two phone stores have no entry here. */
export const paymentMethods: Partial<Record<number, PaymentMethod>> = Object.fromEntries(
  Object.entries(paymentMethodsIDs)
    .filter(([key]) => key !== 'play_store' && key !== 'app_store')
    .map(([key, id]) => [id, key as PaymentMethod]),
);

/** The payment type ids that the app can handle; offers of any other id are dropped. */
export const availablePaymentMethods: readonly number[] = [
  9, 11, 13, 14, 16, 17, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 31, 33,
];
