import dayjs from 'dayjs';

import { daysBetween } from '#/core/medicine/frequency';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { isoDay, timeOfDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { readAnswers } from '../answers';
import { type Alarm, whenOf } from '../due';
import { alarmsOf } from './alarmsOf';

/** Twice a month, and monthly, have no even pace. */
const DAYS_IF_UNEVEN = 14;

const withoutStrength = (name = '') => name.replace(/ \p{Nd}.*/u, '');

/**
 * Whoever moves a medicine to another day or hour by a new alarm may have taken a dose by the old one. That is said where
 * the next comes too soon after it. `all` are the alarms that there are: the doses of the others are their own.
 */
export function soonAgain(reminder: DrugReminder | undefined, all: DrugReminder[]): string | false {
  const now = dayjs();
  const alarms = reminder ? alarmsOf(reminder, now) : [];
  const next = alarms.find(({ at }) => at.isAfter(now));
  if (!reminder || !next) return false;
  const isOfOther = (key: string) =>
    all.some((one) => one !== reminder && key.startsWith(`${one.qvo_drug_reminder_id}/`));
  const taken = Object.entries(readAnswers('drugReminders')).flatMap(([key, one]) =>
    one?.isDone && !isOfOther(key) && withoutStrength(one.name) === withoutStrength(next.name) ? one.at : [],
  );
  const at = dayjs(Math.max(0, ...taken));
  const last = { ...next, at, day: isoDay(at) };
  if (last.day === next.day) {
    // Whoever took the morning's dose still takes that of the evening.
    const isNearer = (one: Alarm) => one.day === next.day && Math.abs(one.at.diff(at)) < next.at.diff(at);
    return !alarms.some(isNearer) && t('ringsAgainToday', timeOfDay(next.at));
  }
  const days = daysBetween(reminder.frequency) ?? DAYS_IF_UNEVEN;
  const isSoon = dayOf(next.day).diff(dayOf(last.day), 'day') < days;
  return isSoon && t('soonAfterLast', whenOf(last, now), whenOf(next, now));
}
