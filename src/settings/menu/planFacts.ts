import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';
import { isRTL } from '#/platform/language';
import { consultationCount } from '#/subscriptions/shared/plans/consultationCount';
import { nextPayment } from '#/subscriptions/shared/plans/nextPayment';

const NONE = '-';

/** What the profile card says of a subscription. */
export function planFacts(subscription?: Subscription | null) {
  const status = subscription?.qvo_subscription_status_id;
  const { active, limit_exceeded, unsubscribe } = SubscriptionStatus;
  const isRunning = [active, limit_exceeded, unsubscribe].some((one) => one === status);
  const { count, total } = consultationCount(subscription);
  return {
    consultations: (isRunning && `${count} ${total}`.trim()) || NONE,
    renewal: nextPayment(subscription) || NONE,
    packageType: subscription && isRunning ? packageOf(subscription) : NONE,
  };
}

/** The second word of a plan's name tells it from the others: "Package Gold". */
function packageOf({ subscriptionPlan: plan }: Subscription): string {
  const [first = '', second] = ((isRTL() ? plan?.arabic_name : plan?.english_name) ?? '').trim().split(/ +/);
  return second ?? first;
}
