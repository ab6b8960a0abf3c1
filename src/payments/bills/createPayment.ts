import { preparePayment } from '#/core/endpoints';
import { unconfirmed } from '#/core/endpoints/once';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { rememberPayment } from '#/subscriptions/shared/earlierPayment';
import { orderOf } from '../dispatch/paymentContext';

const prepareBill = unconfirmed(preparePayment, 'billNotConfirmed');

/** Has the server write a bill for a plan, less the coupon that is applied. It can be paid when the app is closed. */
export function createPayment(plan: PlanPaymentOption, fields?: { alias: string }) {
  rememberPayment(plan.qvo_subscription_plan_id);
  return prepareBill({ ...orderOf(plan), ...fields });
}
