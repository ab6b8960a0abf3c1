import { preparePayment } from '#/core/endpoints';
import { unconfirmed } from '#/core/endpoints/once';
import type { PreparedPayment } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberPayment } from '#/subscriptions/shared/earlierPayment';
import { orderOf } from '../dispatch/paymentContext';
import type { BillParams } from '../shared/openBill';

const prepareBill = unconfirmed(preparePayment, 'billNotConfirmed');

/** Has the server write a bill for a plan, less the coupon that is applied. It can be paid when the app is closed. */
export function createPayment(plan: PlanPaymentOption, fields?: { alias: string }) {
  rememberPayment(plan.qvo_subscription_plan_id);
  return prepareBill({ ...orderOf(plan), ...fields });
}

/** For a screen that shows its bill at once. */
export const billFor = async ({
  plan,
  reference,
  news = {},
}: BillParams): Promise<ApiResponse<PreparedPayment>> =>
  reference === undefined ? createPayment(plan) : { code: 200, data: news };
