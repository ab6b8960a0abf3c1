import type { Pregnancy } from '#/core/records/pregnancy';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { currentWeek, FULL_TERM_WEEKS, weeksPassed } from './weeks';

/** "Until birth 16 weeks", and from the due date on that it may come any day. */
export function untilBirth(pregnancy: Pregnancy): string {
  // A record may name only one of them.
  const week = Math.max(currentWeek(pregnancy), weeksPassed(pregnancy));
  if (week === FULL_TERM_WEEKS) return t('ExpectedBirth');
  return `${t('tillBairth')} ${counted('weeksCounted', FULL_TERM_WEEKS - week)}`;
}
