import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';

type Priced = Partial<SubscriptionPlan>;

/** An SMS and an order that is paid in cash carry no coupon, so its price does not hold for them. */
export function discountedPrice({ discounted_price, sms, payment_type_id }: Priced) {
  return sms || Number(payment_type_id) === paymentMethodsIDs.AyMakan
    ? undefined
    : (discounted_price ?? undefined);
}

/** What will be charged in the local currency. A discount may bring it to 0. */
export const priceToPay = (plan: Priced): number => Number(discountedPrice(plan) ?? plan.price_local);

export const priceText = (plan: Priced): string => `${priceToPay(plan)} ${plan.currency ?? ''}`.trim();

/** The price as the server prints it, unless a discount has changed it. */
export function printedPrice(plan: Priced): string {
  if (plan.printablePrice && discountedPrice(plan) === undefined) return plan.printablePrice;
  return Number.isNaN(priceToPay(plan)) ? '' : priceText(plan);
}
