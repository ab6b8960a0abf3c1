import type { Subscription } from '#/core/records/subscriptions';

/**
 * The consultations that the member has had, "3", and "/5" with the plan's number where its package shows one. Nothing of a
 * plan without a limit, and no 0 that stands alone: it would read as none.
 */
export function consultationCount(subscription?: Subscription | null): { count: string; total: string } {
  const plan = subscription?.subscriptionPlan;
  const limit = plan?.number_of_consultations;
  if (!Number(limit)) return { count: '', total: '' };
  const total = plan?.packages?.[0]?.show_consultation_number ? `/${limit}` : '';
  const count = subscription?.number_of_consultations;
  return { count: total || Number(count) ? String(count ?? '') : '', total };
}
