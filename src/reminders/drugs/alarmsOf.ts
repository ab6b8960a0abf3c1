import type { Dayjs } from 'dayjs';

import { courseOfReminder, sayCourse } from '#/core/medicine/course';
import { dosesAround } from '#/core/medicine/doses';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import type { Alarm } from '../due';

/** The doses of a reminder from its last one to its next ones. */
export function alarmsOf(reminder: DrugReminder, now: Dayjs): Alarm[] {
  const { qvo_drug_reminder_id: reminderId } = reminder;
  return dosesAround(courseOfReminder(reminder), now).map((dose) => ({
    ...{ reminderId, day: dose.day, at: dose.at, name: medicineName(reminder) },
    key: [reminderId, dose.qvo_drug_reminder_time_id, dose.day].join('/'),
    amount: sayCourse({ doses: [dose] }).doses[0]?.text,
  }));
}
