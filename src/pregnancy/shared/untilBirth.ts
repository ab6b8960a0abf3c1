import type { Pregnancy } from '#/core/records/pregnancy';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { currentWeek, FULL_TERM_WEEKS, isPastDue, timeLeft } from './weeks';

/** "Until birth 16 weeks", in the last week its days, on the due date that it may come any day, and then what to do. */
export function untilBirth(pregnancy: Pregnancy): string {
  if (isPastDue(pregnancy)) return t('pastDueDate');
  const left = timeLeft(pregnancy);
  if (!left) return t('ExpectedBirth');
  const time =
    left.weeks === 0
      ? counted('daysCounted', left.days)
      : counted('weeksCounted', FULL_TERM_WEEKS - currentWeek(pregnancy));
  return `${t('tillBairth')} ${time}`;
}
