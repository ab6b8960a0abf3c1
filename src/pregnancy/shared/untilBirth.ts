import type { Pregnancy } from '#/core/records/pregnancy';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import { isPastDue, timeLeft } from './weeks';

/** Nobody says "and 0 days". */
export function weeksAndDays({ weeks, days }: { weeks: number; days: number }): string {
  const parts = [
    weeks > 0 && counted('weeksCounted', weeks),
    (days > 0 || !(weeks > 0)) && counted('daysCounted', days),
  ];
  return parts.filter(Boolean).join(` ${t('and')}${isRTL() ? '' : ' '}`);
}

/** "Until birth 16 weeks", on the due date that it may come any day, and then what to do. */
export function untilBirth(pregnancy: Pregnancy): string {
  if (isPastDue(pregnancy)) return t('pastDueDate');
  const left = timeLeft(pregnancy);
  return left ? `${t('tillBairth')} ${weeksAndDays(left)}` : t('ExpectedBirth');
}
