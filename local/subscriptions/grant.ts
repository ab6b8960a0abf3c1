import { now } from '../clock';
import { subscription } from '../data/subscriptions';
import { DAY, momentAgo, momentText } from '../dates';
import type { Member } from '../types';
import type { OfferedPlan } from './offers';

/** A new period begins now, with nothing used. The days left of a running one are added to it. */
export function grantPlan(member: Member, plan: OfferedPlan): void {
  const paidUntil = member.canAccessService ? Date.parse(`${member.subscription?.next_payment_date}Z`) : 0;
  const days = plan.promotion?.number_of_days ?? plan.number_of_days;
  member.subscription = {
    ...subscription(1, plan.qvo_subscription_plan_id),
    start_date: momentAgo(0),
    next_payment_date: momentText(Math.max(now(), paidUntil || 0) + days * DAY),
    price_local: plan.promotion ? 0 : (plan.discounted_price ?? plan.price_local),
    number_of_consultations: 0,
  };
  member.canAccessService = true;
  member.pendingFreeSubscription = null;
}
