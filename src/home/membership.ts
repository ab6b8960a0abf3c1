import type { Member } from '#/core/records/member';
import { type Subscription, SubscriptionStatus } from '#/core/records/subscriptions';

/** A cancelled subscription counts until its paid period ends. */
export function isSubscribed(member: Member | null): boolean {
  const status = Number(member?.subscription?.qvo_subscription_status_id);
  return status === SubscriptionStatus.active || status === SubscriptionStatus.unsubscribe;
}

/** The member's consultations, and "/" with the plan's number where its package shows one. */
export function consultationCount(subscription?: Subscription | null): { count: string; total: string } {
  const plan = subscription?.subscriptionPlan;
  return {
    count: String(subscription?.number_of_consultations ?? ''),
    total: plan?.packages?.[0]?.show_consultation_number ? `/${plan.number_of_consultations ?? ''}` : '',
  };
}
