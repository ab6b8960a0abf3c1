import { t } from '#/core/text/translate';
import { pluralAdjective } from '#/core/utils/numbers';

/** "7 days", with the word that goes with the number. */
export const daysText = (days: number): string =>
  `${days} ${t(pluralAdjective(days) ? 'doseDays' : 'daily-single')}`;
