import type { Subscription } from '#/core/records/subscriptions';

/**
 * The consultations that the member has had, "3", and "/5" with the plan's number where its package shows one. Nothing of a
 * plan without a limit: "0" would read as none.
 */
export function consultationCount(subscription?: Subscription | null): { count: string; total: string } {
  const plan = subscription?.subscriptionPlan;
  const limit = plan?.number_of_consultations;
  if (!Number(limit)) return { count: '', total: '' };
  const isShown = plan?.packages?.[0]?.show_consultation_number;
  return { count: String(subscription?.number_of_consultations ?? ''), total: isShown ? `/${limit}` : '' };
}
