import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { extractFrequency } from '../shared/extractFrequency';
import { nextPayment } from '../shared/nextPayment';
import {
  goesOn,
  hasNotBegun,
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

/** Nothing for a member who never had a plan. */
export function currentPlan(member: Member | null): CurrentPlan | undefined {
  const { subscription } = member ?? {};
  const plan = subscription?.subscriptionPlan;
  if (!plan?.type || !subscription) return undefined;
  const isServed = isSubscribed(member);
  const paid = money(subscription.price_local, subscription.currency);
  const price = moneyText(paid);
  const usual = price === moneyText(fullPrice(plan)) ? extractFrequency(plan) : undefined;
  const isCancelled = subscription.qvo_subscription_status_id === SubscriptionStatus.unsubscribe;
  const activity = isTrial(subscription) ? 'FreeTrial' : 'activeSubscription';
  const standing = isServed ? activity : 'inActiveSubscription';
  return {
    planID: plan.qvo_subscription_plan_id,
    // One that is used up renews all the same until it is cancelled.
    subscribedUser: isServed || goesOn(subscription),
    isCancelled,
    showUnsubscribe: isStoppedHere(subscription),
    info: {
      paymentMethod: plan.paymentType?.name,
      // "Inactive" would be taken for one that costs nothing more.
      planTitle: isUsedUp(subscription) ? 'medicalConsHaveReachedLimit' : standing,
      planName: plan.name,
      price,
      frequency: renews(plan) ? usual : t('oneTimePayment'),
      next: hasNotBegun(member) ? '' : nextPayment(subscription),
    },
  };
}
