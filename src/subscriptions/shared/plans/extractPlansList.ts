import type { PlanPaymentOption, SubscriptionPlan } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { type PaymentMethod, paymentMethods } from '#/core/settings/paymentMethods';
import { device } from '#/platform/device';

const GOOGLE_PAY = 2;
const APPLE_PAY = 3;

/** For each row of a plan, what tells it from the plan's other rows. */
type Variants = (plan: SubscriptionPlan) => Partial<PlanPaymentOption>[];

const byOperator: Variants = ({ mobileOperators }) =>
  (mobileOperators ?? []).map((operator) => ({ operator }));

/** The methods that give a plan more than one row. */
const variantsOf: Partial<Record<PaymentMethod, Variants>> = {
  mobile_number: byOperator,
  media_world: byOperator,
  Idex: byOperator,
  MondiaPay: byOperator,
  threeANet: byOperator,
  MyFatoora: ({ myfatooraPaymentMethods }) =>
    (myfatooraPaymentMethods ?? []).map((operator) => ({ operator })),
  credit_card_checkout: ({ checkoutPaymentMethods }) =>
    (checkoutPaymentMethods ?? [])
      .filter((method) => worksHere(method.qvo_checkout_payment_method_id))
      .map(({ qvo_checkout_payment_method_id, name, image_url }) => ({
        key: `credit_card_checkout_${qvo_checkout_payment_method_id}`,
        qvo_checkout_payment_method_id,
        name,
        image: image_url,
      })),
};

function worksHere(subMethod: number): boolean {
  if (subMethod === GOOGLE_PAY) return device.os === 'android' && !Constants.noGoogleServices;
  return subMethod !== APPLE_PAY || device.os === 'ios';
}

/** The lower `sort` first, and what has none last. */
export function bySort(a: { sort?: number }, b: { sort?: number }): number {
  return (a.sort ?? Number.MAX_SAFE_INTEGER) - (b.sort ?? Number.MAX_SAFE_INTEGER);
}

/** One row for each way in which a plan can be paid on this phone, in the order of showing. */
export function extractPlansList(plans: SubscriptionPlan[] | null | undefined): PlanPaymentOption[] {
  return (plans ?? [])
    .filter((plan) => Constants.availablePaymentMethods.includes(Number(plan.payment_type_id)))
    .flatMap((plan) => {
      const key = paymentMethods[plan.payment_type_id];
      const option = { ...plan, id: String(plan.payment_type_id), key, display_name: plan.name };
      const variants = (key && variantsOf[key]?.(plan)) ?? [{}];
      return variants.map((variant) => ({ ...option, ...variant }));
    })
    .sort((a, b) => bySort(a, b) || a.payment_type_id - b.payment_type_id);
}
