import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { extractFrequency } from '../shared/plans/extractFrequency';
import { nextPayment } from '../shared/plans/nextPayment';
import { renews } from '../shared/plans/planRules';
import { fullPrice, money, moneyText } from '../shared/plans/prices';

/** The member's plan as its card and its details tell it. */
export type PlanSummary = {
  paymentMethod?: string;
  planTitle: 'FreeTrial' | 'activeSubscription' | 'inActiveSubscription';
  planName?: string;
  /** What was paid for this period. */
  price: string;
  /** How often that is paid. Not where a coupon has lowered it once. */
  frequency?: string;
  next: string;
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
  const paid = money(subscription.price_local, subscription.currency);
  const price = moneyText(paid);
  const usual = price === moneyText(fullPrice(plan)) ? extractFrequency(plan) : undefined;
  const isCancelled = subscription.qvo_subscription_status_id === SubscriptionStatus.unsubscribe;
  const activity = subscribedUser ? 'activeSubscription' : 'inActiveSubscription';
  return {
    planID: plan.qvo_subscription_plan_id,
    subscribedUser,
    isCancelled,
    showUnsubscribe: Boolean(subscription.canUnsubscribe),
    info: {
      paymentMethod: plan.paymentType?.name,
      planTitle: paid.amount === 0 ? 'FreeTrial' : activity,
      planName: plan.name,
      price,
      frequency: renews(plan) ? usual : t('oneTimePayment'),
      next: nextPayment(subscription),
    },
  };
}
