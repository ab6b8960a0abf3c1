import type { Subscription } from '#/core/records/subscriptions';
import { formatDate } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';

/** The day on which the paid period ends, as "31/12/2026". Empty where its start or its length is unknown. */
export function lastDayOf({ start_date, subscriptionPlan: plan }: Subscription): string {
  return formatDate(dayOf(start_date).add(Number(plan?.number_of_days), 'day'), 'DD/MM/YYYY');
}
