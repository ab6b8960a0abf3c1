import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { FULL_TERM_WEEKS } from './weeks';

/** "Until birth 16 weeks", and in the last week that it may come any day. */
export const untilBirth = (week: number): string =>
  week === FULL_TERM_WEEKS
    ? t('ExpectedBirth')
    : `${t('tillBairth')} ${counted('weeksCounted', FULL_TERM_WEEKS - week)}`;
