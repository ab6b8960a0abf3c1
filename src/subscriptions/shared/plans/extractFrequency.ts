import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { counted } from '#/core/text/counted';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { frequencyType } from '#/core/time/dates';
import { renews } from './planRules';

const MONTH = 30;

/** How often a plan renews, or how long it lasts when it is paid once. */
export function extractFrequency(plan: Partial<SubscriptionPlan>): string {
  const { number_of_days: days = 0 } = plan;
  if (renews(plan)) return t(frequencyType(days));
  const months = Math.floor(days / MONTH);
  if (months === 0) return daysText(days);
  if (months === 1) return t('monthly_price');
  if (months === 2) return t('months_2');
  return counted('monthsCounted', months);
}
