import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';

type Priced = Partial<SubscriptionPlan>;

/** An amount with its currency. They are one value, so that neither ever stands beside another's. */
export type Money = { amount: number; currency: string };

export const money = (amount: unknown, currency = ''): Money => ({
  amount: Number(amount ?? Number.NaN),
  currency,
});

/** "9 JOD". Empty where no price is known. */
export const moneyText = ({ amount, currency }: Money): string =>
  Number.isNaN(amount) ? '' : `${amount} ${currency}`.trim();

/** What a plan costs each time that it renews. */
export const fullPrice = ({ price_local, currency }: Priced): Money => money(price_local, currency);

/**
 * What the first payment costs. A coupon lowers the one that is made with it, and so none after a free trial. An SMS and
 * an order that is paid in cash carry no coupon.
 */
export function firstPrice(plan: Priced): Money {
  const { discounted_price, currency, promotion, sms, payment_type_id } = plan;
  const carriesNone = promotion || sms || Number(payment_type_id) === paymentMethodsIDs.AyMakan;
  return carriesNone ? fullPrice(plan) : money(discounted_price ?? plan.price_local, currency);
}

/** What is taken today: nothing for a free trial. */
export const priceToday = (plan: Priced): Money =>
  plan.promotion ? money(0, plan.currency) : firstPrice(plan);

/** The same in the currency of most wallets. */
export const dollarsToday = ({ price_usd, discounted_price_usd, ...plan }: Priced): Money =>
  priceToday({ ...plan, price_local: price_usd, discounted_price: discounted_price_usd, currency: 'USD' });
