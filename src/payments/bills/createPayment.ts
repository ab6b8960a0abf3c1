import { preparePayment } from '#/core/endpoints';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { orderOf } from '../dispatch/paymentContext';

/** Has the server write a bill for a plan, less the coupon that is applied. It can be paid when the app is closed. */
export function createPayment(plan: PlanPaymentOption, fields?: { alias: string }) {
  rememberPayment(plan.qvo_subscription_plan_id);
  return preparePayment({ ...orderOf(plan), ...fields });
}
