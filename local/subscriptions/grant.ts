import { subscription } from '../data/subscriptions';
import { daysSince, momentAgo } from '../dates';
import type { Member } from '../types';
import type { OfferedPlan } from './offers';

/** A new period begins now, with nothing used. The days left of a running one are added to it. */
export function grantPlan(member: Member, plan: OfferedPlan): void {
  const running = member.canAccessService ? member.subscription : null;
  const daysLeft = running ? Math.max(0, -daysSince(running.next_payment_date.slice(0, 10))) : 0;
  member.subscription = {
    ...subscription(1, plan.qvo_subscription_plan_id),
    start_date: momentAgo(0),
    next_payment_date: momentAgo(-(plan.promotion?.number_of_days ?? plan.number_of_days) - daysLeft),
    price_local: plan.promotion ? 0 : (plan.discounted_price ?? plan.price_local),
    number_of_consultations: 0,
  };
  member.canAccessService = true;
  member.pendingFreeSubscription = null;
}
