import type { Subscription } from '#/core/records/subscriptions';

/** The member's consultations, "3", and "/5" with the plan's number where its package shows one. */
export function consultationCount(subscription?: Subscription | null): { count: string; total: string } {
  const plan = subscription?.subscriptionPlan;
  const total = plan?.packages?.[0]?.show_consultation_number && plan.number_of_consultations;
  return { count: String(subscription?.number_of_consultations ?? ''), total: total ? `/${total}` : '' };
}
