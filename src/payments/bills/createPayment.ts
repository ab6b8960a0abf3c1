import { preparePayment } from '#/core/endpoints';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';

/** Has the server write a bill for a plan, less the coupon that is applied. */
export function createPayment(plan: PlanPaymentOption, fields?: { alias: string }) {
  return preparePayment({
    qvo_subscription_plan_id: plan.qvo_subscription_plan_id,
    qvo_coupon_code: Constants.couponCode,
    ...fields,
  });
}
