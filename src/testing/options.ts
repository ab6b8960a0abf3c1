import type { PlanPaymentOption } from '#/core/records/subscriptions';

/** Plan 42 for 9 JOD, as it is offered under this method key. */
export const optionOf = (
  key: string | undefined,
  fields: Partial<PlanPaymentOption> = {},
): PlanPaymentOption => ({
  qvo_subscription_plan_id: 42,
  type: 'recurring',
  number_of_days: 30,
  price_local: 9,
  currency: 'JOD',
  price_usd: 12.69,
  payment_type_id: 11,
  id: '11',
  key,
  ...fields,
});
