import type { Member } from '#/core/records/member';
import type { SubscriptionPackage, SubscriptionPlan } from '#/core/records/subscriptions';
import { momentOf } from '#/core/time/moments';

export const packageOf = (
  id: number,
  name = `Package ${id}`,
  fields: Partial<SubscriptionPackage> = {},
): SubscriptionPackage => ({
  qvo_package_id: id,
  status: 'active',
  english_name: name,
  ...fields,
});

/** A monthly plan for 9 JOD without a package, as the server sends it. */
export const planOf = (
  id: number,
  paymentTypeId: number,
  fields: Partial<SubscriptionPlan> = {},
): SubscriptionPlan => ({
  qvo_subscription_plan_id: id,
  payment_type_id: paymentTypeId,
  paymentType: { payment_type_id: paymentTypeId },
  type: 'recurring',
  number_of_days: 30,
  number_of_consultations: 3,
  price_local: 9,
  currency: 'JOD',
  conferenceTypes: [{ name: 'chat' }, { name: 'GSM' }],
  ...fields,
});

/** One that both wallets and a card pay, in this order. */
export const cardPlan = (id: number, fields: Partial<SubscriptionPlan> = {}): SubscriptionPlan =>
  planOf(id, 11, {
    checkoutPaymentMethods: [2, 3, 1].map((qvo_checkout_payment_method_id) => ({
      qvo_checkout_payment_method_id,
    })),
    ...fields,
  });

/** A member who has used three consultations of a plan. */
export const subscribedTo = (plan: SubscriptionPlan, statusId: number): Member => ({
  member_id: 7,
  canAccessService: statusId === 1,
  subscription: {
    qvo_subscription_status_id: statusId,
    qvo_subscription_plan_id: plan.qvo_subscription_plan_id,
    subscriptionPlan: plan,
    next_payment_date: momentOf('2030-02-01 10:00:00'),
    number_of_consultations: 3,
    canUnsubscribe: 1,
    canRenew: statusId === 6,
  },
});
