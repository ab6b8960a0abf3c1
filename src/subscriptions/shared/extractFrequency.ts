import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { frequencyType } from '#/core/utils/dates';
import { isRTL } from '#/platform/language';

const MONTH = 30;
const YEAR_IN_MONTHS = 12;

/** How often a plan renews, or how long it lasts when it is paid once. */
export function extractFrequency(plan: Pick<SubscriptionPlan, 'type' | 'number_of_days'>): string {
  const days = plan.number_of_days;
  if (plan.type === 'recurring') return t(frequencyType(days));
  const months = Math.floor(days / MONTH);
  if (months === 0)
    return isRTL() ? `${days} ${t('daily-single')}` : t('consultation_details_for_days_small', days);
  if (months === 1) return t('monthly_price');
  if (months === 2) return t('months_2');
  return `${months} ${t(months >= YEAR_IN_MONTHS && isRTL() ? 'monthly-single' : 'months_prular')}`;
}
