import { type Price, type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { frequencyType } from '#/core/utils/dates';

/** The member's plan as its card and its details tell it. */
export type PlanSummary = {
  paymentMethod?: string;
  planTitle: 'FreeTrial' | 'activeSubscription' | 'inActiveSubscription';
  planStatus: 'renewsOn' | 'expiresOn';
  renewalDate?: string;
  planName?: string;
  price: Price;
  currency?: string;
  /** A text key, or the finished text. */
  frequency: string;
};

export type CurrentPlan = {
  info: PlanSummary;
  planID?: number;
  subscribedUser: boolean;
  showUnsubscribe: boolean;
};

/** Nothing for a member who never had a plan. */
export function currentPlan(subscription: Subscription | null | undefined): CurrentPlan | undefined {
  const plan = subscription?.subscriptionPlan;
  if (!plan?.type || !subscription) return undefined;
  const subscribedUser = !subscription.canSubscribe;
  const inFreePeriod = subscription.price_local === 0;
  const showRenew =
    subscription.qvo_subscription_status_id !== SubscriptionStatus.unsubscribe && plan.auto_renew;
  const activity = subscribedUser ? 'activeSubscription' : 'inActiveSubscription';
  return {
    planID: plan.qvo_subscription_plan_id,
    subscribedUser,
    showUnsubscribe: Boolean(subscription.canUnsubscribe),
    info: {
      paymentMethod: plan.paymentType?.name,
      planTitle: inFreePeriod ? 'FreeTrial' : activity,
      planStatus: showRenew && !inFreePeriod ? 'renewsOn' : 'expiresOn',
      renewalDate: subscription.next_payment_date?.split(' ')[0],
      planName: plan.name,
      price: subscription.price_local ?? 0,
      currency: subscription.currency,
      frequency: plan.type === 'recurring' ? frequencyType(plan.number_of_days ?? '') : 'oneTimePayment',
    },
  };
}

export const amountText = ({ price, currency = '' }: PlanSummary): string => `${price} ${currency}`;
