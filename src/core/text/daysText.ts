import { isRTL } from '#/platform/language';
import { t } from './translate';

/** How many days something lasts or is away: "14 days". Arabic has a form of its own for two and for 3 to 10. */
export function daysText(days: number | string): string {
  const count = Number(days);
  if (count === 1) return t('oneDay');
  if (!isRTL()) return t('consultation_details_for_days_small', days);
  if (count === 2) return t('twoDays');
  const isFew = count % 100 >= 3 && count % 100 <= 10;
  return `${days} ${t(isFew ? 'doseDays' : 'manyDays')}`;
}
