import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { extractFrequency } from '../shared/extractFrequency';
import { nextPayment } from '../shared/nextPayment';
import {
  isHeldUp,
  isStoppedElsewhere,
  isStoppedHere,
  isSubscribed,
  isTrial,
  isUsedUp,
  renews,
} from '../shared/planRules';
import { fullPrice, money, moneyText } from '../shared/prices';

/** The member's plan as its card and its details tell it. */
export type PlanSummary = {
  paymentMethod?: string;
  planTitle: 'FreeTrial' | 'activeSubscription' | 'medicalConsHaveReachedLimit' | 'inActiveSubscription';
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

/** Nothing for a member who never had a plan. Whoever is let in by theirs has one, as on the home. */
export function currentPlan(member: Member | null): CurrentPlan | undefined {
  const { subscription, canAccessService } = member ?? {};
  const plan = subscription?.subscriptionPlan;
  if (!plan?.type || !subscription) return undefined;
  // One that is used up may be bought again, and renews all the same until it is cancelled.
  const subscribedUser =
    !subscription.canSubscribe ||
    Boolean(subscription.canUnsubscribe) ||
    isStoppedElsewhere(subscription) ||
    (Boolean(canAccessService) && isSubscribed(member));
  const paid = money(subscription.price_local, subscription.currency);
  const price = moneyText(paid);
  const usual = price === moneyText(fullPrice(plan)) ? extractFrequency(plan) : undefined;
  const isCancelled = subscription.qvo_subscription_status_id === SubscriptionStatus.unsubscribe;
  const isServed = subscribedUser && !isHeldUp(subscription);
  const activity = isTrial(subscription) ? 'FreeTrial' : 'activeSubscription';
  // "Inactive" would be taken for one that costs nothing more.
  const standing = isUsedUp(subscription) ? 'medicalConsHaveReachedLimit' : activity;
  return {
    planID: plan.qvo_subscription_plan_id,
    subscribedUser,
    isCancelled,
    showUnsubscribe: isStoppedHere(subscription),
    info: {
      paymentMethod: plan.paymentType?.name,
      planTitle: isServed ? standing : 'inActiveSubscription',
      planName: plan.name,
      price,
      frequency: renews(plan) ? usual : t('oneTimePayment'),
      next: nextPayment(subscription),
    },
  };
}
