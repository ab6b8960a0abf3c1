import type { OrderPaymentMethod } from '#/core/records/orders';

export const isPaidOnDelivery = (code?: string): code is 'cashondelivery' | 'debitcardondelivery' =>
  code === 'cashondelivery' || code === 'debitcardondelivery';

/** Of the service's methods, the checkout offers those that are paid on delivery. */
export const offeredMethods = (methods: OrderPaymentMethod[] = []): OrderPaymentMethod[] =>
  methods.filter(({ code }) => isPaidOnDelivery(code));
