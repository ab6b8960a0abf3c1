import type { Pregnancy } from '#/core/records/pregnancy';
import { type TextKey, t, textFor } from '#/core/text/translate';
import { dayText } from '#/ui/text/dayText';

/** The server's words for a birth, and the keys of their texts. Any other word is shown as it comes. */
const births: Record<string, TextKey | undefined> = {
  normal: 'delivery_method_normal',
  cesarean: 'delivery_method_caesarean',
  caesarean: 'delivery_method_caesarean',
};

/** What the history says about a pregnancy: its state, and then only what is known. */
export function pregnancyLines(pregnancy: Pregnancy): string[] {
  const { status, baby_gender, childbirth, miscarriage } = pregnancy;
  const start = dayText(pregnancy.date_of_last_period_first_day);
  const end = dayText(pregnancy.end_date);
  return [
    status && textFor(`pregnancy_state_${status}`),
    start && startLine(start),
    end && t('pregnancy_log_end', end),
    baby_gender && t('pregnancy_log_gender', t(baby_gender)),
    childbirth && t('pregnancy_log_childbirth', t(births[childbirth] ?? childbirth)),
    miscarriage && t('pregnancy_log_miscarriage'),
    !miscarriage && !childbirth && status !== 'active' && t('pregnancy_log_noPregnancy'),
  ].filter((line): line is string => typeof line === 'string' && line !== '');
}

/** The text may have a place for the date, or leave it to follow. */
function startLine(date: string): string {
  const text = t('pregnancy_log_start', date);
  return text.includes(date) ? text : `${text}  ${date}`;
}
