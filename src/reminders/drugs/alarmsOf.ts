import type { Dayjs } from 'dayjs';

import { type Course, courseOfReminder, sayCourse } from '#/core/medicine/course';
import { dosesAround } from '#/core/medicine/doses';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { takerName } from '#/phr/shared/shortName';
import type { Alarm } from '../due';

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

function amountOf(course: Course): string {
  const { doses, instructions } = sayCourse(course);
  return doseText(doses[0]?.text, instructions);
}
