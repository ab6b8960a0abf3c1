import dayjs, { type Dayjs } from 'dayjs';

import { type Course, courseOfReminder, sayCourse } from '#/core/medicine/course';
import { dosesAround } from '#/core/medicine/doses';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { takerName } from '#/phr/shared/shortName';
import { renameAnswers } from '../answers';
import type { Alarm } from '../due';
import { MOVED_BY_MINUTES } from './doseRequests';

/** The doses of a reminder from its last one to its next ones. */
export function alarmsOf(reminder: DrugReminder, now: Dayjs): Alarm[] {
  const { qvo_drug_reminder_id: reminderId } = reminder;
  const { food, instructions, ...course } = courseOfReminder(reminder);
  const name = doseText(takerName(reminder.phr_id), medicineName(reminder));
  return dosesAround(course, now).map((dose) => ({
    ...{ reminderId, day: dose.day, at: dose.at, name },
    key: [reminderId, dose.qvo_drug_reminder_time_id, dose.day].join('/'),
    amount: amountOf({ doses: [dose], food, instructions }),
  }));
}

/**
 * The key that a dose of this moment has by the hours of today. Where 11 PM became 1 AM, that of last night is this day's,
 * and the next one is not taken for it.
 */
export function keyNow(reminder: DrugReminder, key: string, at: Dayjs): string {
  const [dose] = new RegExp(`^${reminder.qvo_drug_reminder_id}/.+/`).exec(key) ?? [];
  const isNear = (one: Alarm) => Math.abs(one.at.diff(at, 'minutes')) <= MOVED_BY_MINUTES;
  const same = dose && alarmsOf(reminder, at).find((one) => one.key.startsWith(dose) && isNear(one));
  return same ? same.key : key;
}

export const moveAnswers = (reminder: DrugReminder): void =>
  renameAnswers((key, at) => keyNow(reminder, key, dayjs(at)));

function amountOf(course: Course): string {
  const { doses, instructions } = sayCourse(course);
  return doseText(doses[0]?.text, instructions);
}
