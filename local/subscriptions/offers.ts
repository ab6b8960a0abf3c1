import { countries } from '../data/configuration';
import { type Coupon, coupons, type Plan, plans, toCents } from '../data/plans';
import { refuseFields, text } from '../reply';
import type { Member } from '../types';

/** A plan on the terms that one member gets. */
export type OfferedPlan = Plan & { discounted_price?: number; discounted_price_usd?: number };

/** No code is no coupon; an unknown one is refused. */
export function couponOf(code: unknown): Coupon | undefined {
  if (!code) return undefined;
  return coupons.find((one) => one.code === String(code).toUpperCase()) ?? refuseCoupon();
}

export const refuseCoupon = (): never =>
  refuseFields({ coupon_code: text('هذا الكوبون غير صالح.', 'This coupon is not valid.') });

/** The same terms hold in the list and at the till. Nothing comes back when the coupon and the plan don't go together. */
export function termsOf(plan: Plan, member: Member, coupon?: Coupon): OfferedPlan | undefined {
  const offered = { ...plan, promotion: member.subscription ? undefined : plan.promotion };
  if (!coupon?.discount) return plan.coupon === coupon?.code ? offered : undefined;
  if (plan.coupon || (coupon.market ?? plan.market) !== plan.market) return undefined;
  const share = 1 - coupon.discount / 100;
  return {
    ...offered,
    discounted_price: toCents(plan.price_local * share),
    discounted_price_usd: toCents(plan.price_usd * share),
  };
}

/** What is on sale in the member's country. */
export const plansFor = (member: Member, coupon?: Coupon): OfferedPlan[] =>
  plans
    .filter((plan) => plan.market === countries[member.country_id]?.iso2)
    .flatMap((plan) => termsOf(plan, member, coupon) ?? []);
