import type { Subscription } from '#/core/records/subscriptions';
import { formatDate } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';

/**
 * The day on which the paid period ends, as "31/12/2026". A free trial ends before its plan's days are over, and an
 * upgrade adds the days that were left. Empty without a plan.
 */
export function lastDayOf({ start_date, next_payment_date, subscriptionPlan: plan }: Subscription): string {
  if (!plan) return '';
  const end = dayOf(next_payment_date);
  const lastDay = end.isValid() ? end : dayOf(start_date).add(Number(plan.number_of_days), 'day');
  return formatDate(lastDay, 'DD/MM/YYYY');
}
