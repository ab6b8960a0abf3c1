import type { SubscriptionPlan } from '#/core/records/subscriptions';

type Priced = Pick<SubscriptionPlan, 'price_local' | 'discounted_price' | 'currency'>;

/** What will be charged in the local currency. A discount may bring it to 0. */
export const priceToPay = (plan: Priced): number => Number(plan.discounted_price ?? plan.price_local);

export const priceText = (plan: Priced): string => `${priceToPay(plan)} ${plan.currency ?? ''}`.trim();

/** The price as the server prints it, unless a discount has changed it. */
export function printedPrice(plan: Priced & Pick<SubscriptionPlan, 'printablePrice'>): string {
  const isDiscounted = plan.discounted_price !== undefined && plan.discounted_price !== null;
  if (plan.printablePrice && !isDiscounted) return plan.printablePrice;
  return Number.isNaN(priceToPay(plan)) ? '' : priceText(plan);
}
