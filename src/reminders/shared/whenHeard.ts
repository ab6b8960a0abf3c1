import { t } from '#/core/text/translate';

/** What a member must know of the phone on which an alarm is to be heard. */
export const whenHeard = (ringsMuted = false): string =>
  [t('alarmsNeedLine'), ringsMuted ? '' : t('alarmsCanBeMuted')].join(' ').trim();
