import dayjs from 'dayjs';

import { leastDaysBetween } from '#/core/medicine/frequency';
import type { DrugReminder } from '#/core/records/reminders';
import { CLOSE_DOSES } from '#/core/settings/medicalFigures';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { timeOfDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { answeredOf } from '../answers';
import { type Alarm, whenOf } from '../due';
import { alarmsOf, ringsAgain } from './alarmsOf';

const hoursOf = (alarms: Alarm[]): string => listed(alarms.map(({ at }) => timeOfDay(at)));

export const ringsAgainToday = (alarms: Alarm[]): string | false =>
  alarms.length > 0 && t('ringsAgainToday', hoursOf(alarms));

export const ringsNoMoreToday = (alarms: Alarm[]): string | false =>
  alarms.length > 0 && t('ringsNoMoreToday', hoursOf(alarms));

/** Whoever moves a medicine to another day or hour may have taken a dose by then. That is said where the next comes too soon. */
export function soonAgain(reminder: DrugReminder | undefined): string | false {
  if (!reminder) return false;
  const now = dayjs();
  const alarms = alarmsOf(reminder, now);
  const next = alarms.find(({ at }) => at.isAfter(now));
  const taken = answeredOf(reminder.qvo_drug_reminder_id).findLast(({ isDone }) => isDone);
  const last = dayjs(taken?.at);
  const again = ringsAgainToday(ringsAgain(reminder));
  if (again || !taken || !next || last.isSame(next.at, 'day')) return again;
  const isOneADay = alarms.filter(({ at }) => at.isSame(next.at, 'day')).length === 1;
  // Last night's, and this morning's.
  const isClose = isOneADay && next.at.diff(last, 'hours', true) < 24 * CLOSE_DOSES;
  const isSoon = isClose || dayOf(next.at).diff(dayOf(last), 'day') < leastDaysBetween(reminder.frequency);
  return isSoon && t('soonAfterLast', whenOf(last, now), whenOf(next.at, now));
}
