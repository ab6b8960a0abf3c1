import type { OrderPaymentMethod } from '#/core/records/orders';

const CARD_ON_DELIVERY = 'debitcardondelivery';

export const isPaidOnDelivery = (code?: string): boolean =>
  code === 'cashondelivery' || code === CARD_ON_DELIVERY;

/** Of the service's methods, the checkout offers those that are paid on delivery. */
export const offeredMethods = (methods: OrderPaymentMethod[] = []): OrderPaymentMethod[] =>
  methods.filter(({ code }) => isPaidOnDelivery(code));

export const firstChoice = (offered: OrderPaymentMethod[]): string | undefined =>
  (offered.find(({ code }) => code === CARD_ON_DELIVERY) ?? offered[0])?.code;
