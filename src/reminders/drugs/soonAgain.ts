import dayjs from 'dayjs';

import { leastDaysBetween } from '#/core/medicine/frequency';
import type { DrugReminder } from '#/core/records/reminders';
import { CLOSE_DOSES } from '#/core/settings/medicalFigures';
import { counted } from '#/core/text/counted';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { timeOfDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { answeredOf, knownReminder, readAnswers } from '../answers';
import { type Alarm, whenOf } from '../due';
import { alarmsOf, ringsAgain } from './alarmsOf';
import { MOVED_BY_MINUTES } from './doseRequests';

const hoursOf = (alarms: Alarm[]): string => listed(alarms.map(({ at }) => timeOfDay(at)));

const ringsAgainToday = (alarms: Alarm[]): string | false =>
  alarms.length > 0 && t('ringsAgainToday', hoursOf(alarms));

export const ringsNoMoreToday = (alarms: Alarm[]): string | false =>
  alarms.length > 0 && t('ringsNoMoreToday', hoursOf(alarms));

/** Whoever moves a medicine to another day or hour may have taken a dose by then. That is said where the next comes too soon. */
export function soonAgain(reminder: DrugReminder | undefined): string | false {
  if (!reminder) return false;
  const now = dayjs();
  const alarms = alarmsOf(reminder, now);
  const next = alarms.find(({ at }) => at.isAfter(now));
  return (
    alarms.map((one) => longPause(one, reminder)).find(Boolean) ||
    ringsAgainToday(ringsAgain(reminder)) ||
    (next !== undefined && soonAfterLast(next, reminder))
  );
}

/**
 * Of a dose that was moved from the morning to the evening once it had rung. To take it again comes too soon for some medicines,
 * and to leave it out is too long a pause for others.
 */
export function longPause({ reminderId, key }: Alarm, reminder = knownReminder(reminderId)): string | false {
  const answers = readAnswers('drugReminders');
  const { at, isDone } = answers[key] ?? {};
  if (!reminder || !at || isDone === false || reminder.frequency !== 'daily') return false;
  const now = dayjs();
  // Another dose of the same day may lie between.
  const next = alarmsOf(reminder, now).find((one) => one.at.isAfter(now) && !answers[one.key]);
  const minutes = next?.at.diff(at, 'minutes') ?? 0;
  if (!next || minutes <= 24 * 60 + MOVED_BY_MINUTES) return false;
  const hours = counted('hoursCounted', Math.round(minutes / 60));
  return t('longPause', whenOf(dayjs(at), now), whenOf(next.at, now), hours);
}

/** The same when that dose is due: whoever takes it may not have moved it. */
export function soonAfterLast(
  { reminderId, at }: Alarm,
  reminder = knownReminder(reminderId),
): string | false {
  const taken = answeredOf(reminderId).findLast((one) => one.isDone && one.at < at.valueOf());
  const last = dayjs(taken?.at);
  if (!reminder || !taken || last.isSame(at, 'day')) return false;
  const now = dayjs();
  const isOneADay = alarmsOf(reminder, now).filter((one) => one.at.isSame(at, 'day')).length === 1;
  // Last night's, and this morning's.
  const isClose = isOneADay && at.diff(last, 'hours', true) <= 24 * CLOSE_DOSES;
  const isSoon = isClose || dayOf(at).diff(dayOf(last), 'day') < leastDaysBetween(reminder.frequency);
  return isSoon && t('soonAfterLast', whenOf(last, now), whenOf(at, now));
}
