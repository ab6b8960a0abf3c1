import type { Member } from '#/core/records/member';
import type { Subscription } from '#/core/records/subscriptions';
import { isRTL } from '#/platform/language';
import { nextPayment } from '#/subscriptions/shared/nextPayment';
import { planLeft } from '#/subscriptions/shared/planGives';
import { hasNotBegun, isSubscribed, isUsedUp } from '#/subscriptions/shared/planRules';

const NONE = '-';

/** What the profile card says of a subscription. */
export function planFacts(member: Pick<Member, 'canAccessService' | 'subscription'>) {
  const { subscription } = member;
  const isRunning = isSubscribed(member) || isUsedUp(subscription);
  return {
    consultations: (isRunning && planLeft(subscription)) || NONE,
    renewal: (!hasNotBegun(member) && nextPayment(subscription)) || NONE,
    packageType: subscription && isRunning ? packageOf(subscription) : NONE,
  };
}

/** The second word of a plan's name tells it from the others: "Package Gold". */
function packageOf({ subscriptionPlan: plan }: Subscription): string {
  const [first = '', second] = ((isRTL() ? plan?.arabic_name : plan?.english_name) ?? '').trim().split(/ +/);
  return second ?? first;
}
