/*
 * Derives a sample subscription from a plan and a status, with dates and permissions that fit the
 * two.
 */
import { momentAgo } from '../dates';
import type { Subscription } from '../types';
import { planById } from './plans';

/** A subscription in one of the states 1 (active) to 9 (blocked), some way into its period or past it. */
export function subscription(statusId: number, planId = 1): Subscription {
  const plan = planById(planId);
  if (!plan) throw new Error(`There is no plan ${planId}.`);
  const days = plan.number_of_days;
  // For a 30-day plan, status 2 starts 60 days back, with payment due 30 days ago. Other statuses
  // start 12 days back, and 12 - 30 = -18 puts the payment 18 days ahead.
  const age = statusId === 2 ? days * 2 : Math.floor(days * 0.4);
  return {
    qvo_subscription_status_id: statusId,
    qvo_subscription_plan_id: planId,
    subscriptionPlan: { ...plan, promotion: undefined },
    start_date: momentAgo(age),
    next_payment_date: momentAgo(age - days),
    price_local: plan.price_local,
    currency: plan.currency,
    number_of_consultations: statusId === 6 ? plan.number_of_consultations : 1,
    canRenew: statusId === 6,
    canUnsubscribe: statusId === 1 || statusId === 6,
    canSubscribe: statusId !== 1 && statusId !== 3,
    isCheckoutKsaAccount: plan.market === 'SA' && plan.payment_type_id === 11,
  };
}
