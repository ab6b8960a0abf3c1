import { preparePayment } from '#/core/endpoints';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { orderOf } from '../dispatch/paymentContext';

/** Has the server write a bill for a plan, less the coupon that is applied. */
export function createPayment(plan: PlanPaymentOption, fields?: { alias: string }) {
  return preparePayment({ ...orderOf(plan), ...fields });
}
