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
  /** In a free trial that renews: what is paid once it has ended. */
  afterTrial?: string;
};

type CurrentPlan = {
  info: PlanSummary;
  planID?: number;
  subscribedUser: boolean;
  isCancelled: boolean;
  showUnsubscribe: boolean;
};

/** Nothing for a member who never had a plan. */
export function currentPlan(subscription: Subscription | null | undefined): CurrentPlan | undefined {
  const plan = subscription?.subscriptionPlan;
  if (!plan?.type || !subscription) return undefined;
  // One that is used up may be bought again, and renews all the same until it is cancelled.
  const subscribedUser = !subscription.canSubscribe || Boolean(subscription.canUnsubscribe);
  const inFreePeriod = subscription.price_local === 0;
  const isCancelled = subscription.qvo_subscription_status_id === SubscriptionStatus.unsubscribe;
  const showRenew = !isCancelled && plan.auto_renew;
  const activity = subscribedUser ? 'activeSubscription' : 'inActiveSubscription';
  return {
    planID: plan.qvo_subscription_plan_id,
    subscribedUser,
    isCancelled,
    showUnsubscribe: Boolean(subscription.canUnsubscribe),
    info: {
      paymentMethod: plan.paymentType?.name,
      planTitle: inFreePeriod ? 'FreeTrial' : activity,
      planStatus: showRenew && !inFreePeriod ? 'renewsOn' : 'expiresOn',
      renewalDate: subscription.next_payment_date?.split(' ')[0],
      planName: plan.name,
      price: subscription.price_local ?? 0,
      currency: subscription.currency,
      afterTrial: inFreePeriod && showRenew ? `${plan.price_local} ${plan.currency ?? ''}` : undefined,
      frequency: plan.type === 'recurring' ? frequencyType(plan.number_of_days ?? '') : 'oneTimePayment',
    },
  };
}

export const amountText = ({ price, currency = '' }: PlanSummary): string => `${price} ${currency}`;
