import dayjs from 'dayjs';

import { leastDaysBetween } from '#/core/medicine/frequency';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { timeOfDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { answeredOf } from '../answers';
import { type Alarm, whenOf } from '../due';
import { alarmsOf } from './alarmsOf';

/**
 * Whoever moves a medicine to another day or hour by a new alarm may have taken a dose by the old one. That is said where
 * the next comes too soon after it.
 */
export function soonAgain(reminder: DrugReminder | undefined): string | false {
  const now = dayjs();
  const alarms = reminder ? alarmsOf(reminder, now) : [];
  const next = alarms.find(({ at }) => at.isAfter(now));
  const taken = answeredOf(reminder?.qvo_drug_reminder_id).findLast(({ isDone }) => isDone);
  if (!reminder || !next || !taken) return false;
  const last = dayjs(taken.at);
  if (last.isSame(next.at, 'day')) {
    // Whoever took the morning's dose still takes that of the evening.
    const isNearer = ({ at }: Alarm) =>
      at.isSame(last, 'day') && Math.abs(at.diff(last)) < next.at.diff(last);
    return !alarms.some(isNearer) && t('ringsAgainToday', timeOfDay(next.at));
  }
  const days = leastDaysBetween(reminder.frequency);
  const isSoon = dayOf(next.at).diff(dayOf(last), 'day') < days;
  return isSoon && t('soonAfterLast', whenOf(last, now), whenOf(next.at, now));
}
