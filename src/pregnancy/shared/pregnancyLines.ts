import { endOf, hasBeenBorn, type Pregnancy, startOf } from '#/core/records/pregnancy';
import { DAYS_MOVED_BY_ULTRASOUND } from '#/core/settings/medicalFigures';
import { type TextKey, t, textFor } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { dayText } from '#/ui/text/dayText';
import { asOf, currentWeek, dueDay, wouldBeBirth } from './weeks';

/** The server's words for a birth, and the keys of their texts. Any other word is shown as it comes. */
const births: Record<string, TextKey | undefined> = {
  normal: 'delivery_method_normal',
  cesarean: 'delivery_method_caesarean',
  caesarean: 'delivery_method_caesarean',
};

/** Tells which pregnancy is meant. Its first day may be reckoned back from an ultrasound, and she only knows the due date. */
export const countedSince = (lastPeriod: string): string =>
  `${t('pregnancyCountedSince')} ${dayText(lastPeriod)}\n${t('pregnancy_due_date')} ${dayText(dueDay(lastPeriod))}`;

/** How far a pregnancy would be now that began on this day. */
export const weekSince = (lastPeriod: string): string =>
  `${t('current_pregnancy_week')}: ${currentWeek(asOf(isoDay(), { date_of_last_period_first_day: lastPeriod }))}`;

/** What a day makes of a pregnancy: whoever has slipped by a month sees it here. */
export const reckonedFrom = (lastPeriod: string): string =>
  `${weekSince(lastPeriod)}\n${t('pregnancy_due_date')} ${dayText(dueDay(lastPeriod))}`;

/** How the answer reads by which somebody tells a loss. A stillbirth is no miscarriage, and only "birth" would fit it. */
export const lossAnswer = (pregnancy?: Pregnancy | null): string =>
  t(pregnancy && wouldBeBirth(pregnancy) ? 'pregnancyOrBabyLost' : 'pregnancyLost');

/**
 * Whether a pregnancy of the history outlasted a loss: that was told by mistake, or was of one of twins. Many are pregnant
 * again soon, or tell a loss late: only the start shows that it is the same one, within what an ultrasound corrects.
 */
export const hasGoneOn = (loss: Pregnancy, all: Pregnancy[]): boolean =>
  Boolean(loss.miscarriage) &&
  all.some(
    (one) =>
      Math.abs(dayOf(startOf(one)).diff(dayOf(startOf(loss)), 'day')) < DAYS_MOVED_BY_ULTRASOUND &&
      (one.status === 'active' || endOf(one) > endOf(loss)),
  );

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
    // Nobody has said in which way the child was born.
    childbirth === '' && t('Birth'),
    miscarriage && t('pregnancy_log_miscarriage'),
    !miscarriage && !hasBeenBorn(pregnancy) && status !== 'active' && t('wasNeverPregnant'),
  ].filter((line): line is string => typeof line === 'string' && line !== '');
}

/** The text may have a place for the date, or leave it to follow. */
function startLine(date: string): string {
  const text = t('pregnancy_log_start', date);
  return text.includes(date) ? text : `${text}  ${date}`;
}
