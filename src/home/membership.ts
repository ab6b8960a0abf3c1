import type { Subscription } from '#/core/records/subscriptions';

/** The member's consultations, and "/" with the plan's number where its package shows one. */
export function consultationCount(subscription?: Subscription | null): { count: string; total: string } {
  const plan = subscription?.subscriptionPlan;
  return {
    count: String(subscription?.number_of_consultations ?? ''),
    total: plan?.packages?.[0]?.show_consultation_number ? `/${plan.number_of_consultations ?? ''}` : '',
  };
}
