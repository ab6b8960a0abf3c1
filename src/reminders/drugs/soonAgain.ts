import dayjs from 'dayjs';

import { leastDaysBetween } from '#/core/medicine/frequency';
import type { DrugReminder } from '#/core/records/reminders';
import { CLOSE_DOSES } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { timeOfDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { answeredOf } from '../answers';
import { type Alarm, whenOf } from '../due';
import { alarmsOf } from './alarmsOf';

function lastAndNext(reminder: DrugReminder | undefined) {
  const now = dayjs();
  const alarms = reminder ? alarmsOf(reminder, now) : [];
  const next = alarms.find(({ at }) => at.isAfter(now));
  const taken = answeredOf(reminder?.qvo_drug_reminder_id).findLast(({ isDone }) => isDone);
  return next && taken ? { now, alarms, next, last: dayjs(taken.at) } : undefined;
}

/**
 * Whoever moves a medicine to another day or hour by a new alarm may have taken a dose by the old one. That is said where
 * the next comes too soon after it.
 */
export function soonAgain(reminder: DrugReminder | undefined): string | false {
  const doses = lastAndNext(reminder);
  if (!doses?.last.isSame(doses.next.at, 'day')) return soonOnAnotherDay(reminder);
  const { alarms, next, last } = doses;
  // Whoever took the morning's dose still takes that of the evening.
  const isNearer = ({ at }: Alarm) => at.isSame(last, 'day') && Math.abs(at.diff(last)) < next.at.diff(last);
  return !alarms.some(isNearer) && t('ringsAgainToday', timeOfDay(next.at));
}

/** The same of an alarm that was moved: of today's doses it is known which ring again. */
export function soonOnAnotherDay(reminder: DrugReminder | undefined): string | false {
  const doses = lastAndNext(reminder);
  if (!reminder || !doses || doses.last.isSame(doses.next.at, 'day')) return false;
  const { now, alarms, next, last } = doses;
  const isOneADay = alarms.filter(({ at }) => at.isSame(next.at, 'day')).length === 1;
  // Last night's, and this morning's.
  const isClose = isOneADay && next.at.diff(last, 'hours', true) < 24 * CLOSE_DOSES;
  const isSoon = isClose || dayOf(next.at).diff(dayOf(last), 'day') < leastDaysBetween(reminder.frequency);
  return isSoon && t('soonAfterLast', whenOf(last, now), whenOf(next.at, now));
}
