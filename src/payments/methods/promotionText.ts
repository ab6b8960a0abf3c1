/*
 * Puts the trial's days into translated words: one and two have texts of their own, and 7 replaces
 * the "X" of the general text.
 */
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';

/** How long a plan's free trial lasts, in words. */
export function promotionText({ promotion }: Pick<SubscriptionPlan, 'promotion'>): string | undefined {
  const days = Number(promotion?.number_of_days);
  // Negated so that NaN, from a missing promotion, is turned away along with zero.
  if (!(days > 0)) return undefined;
  if (days === 1) return t('trialOneDayFreeTrial');
  if (days === 2) return t('trialTwoDayFreeTrial');
  return t('trialFreeTrial').replace('X', String(days));
}
