import dayjs, { type Dayjs } from 'dayjs';

import { type Course, courseOfReminder, sayCourse } from '#/core/medicine/course';
import { byHour, dosesAround, minutesOf } from '#/core/medicine/doses';
import { leastDaysBetween } from '#/core/medicine/frequency';
import type { DrugReminder } from '#/core/records/reminders';
import { HOURS_TO_ASK_ABOUT_DOSE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { isoDay } from '#/core/utils/dates';
import { alarmWasSet, answeredOf, endOf, keepAnswer, NEAR, readAnswers, renameAnswers } from '../answers';
import { type Alarm, asTheyStand } from '../due';
import { isAlike, remindedMedicine } from '../shared/sameMedicine';
import { MOVED_BY_MINUTES, nearestFirst } from './doseRequests';
import { alarmName } from './sayAlarm';

const HALF_A_DAY = 12 * 60;

/** The doses for which a reminder rings, from its last one to its next ones. */
export function alarmsOf(reminder: DrugReminder, now: Dayjs): Alarm[] {
  const { qvo_drug_reminder_id: reminderId } = reminder;
  const { food, instructions, ...course } = courseOfReminder(reminder);
  const name = alarmName(reminder);
  return dosesAround(course, now).map((dose) => ({
    ...{ reminderId, at: dose.at, name },
    key: [reminderId, dose.qvo_drug_reminder_time_id, dose.day].join('/'),
    amount: amountOf({ doses: [dose], food, instructions }),
  }));
}

/**
 * The answers follow the hours at which doses were taken, whichever row of the form has that hour now. Where 11 PM became
 * 1 AM, that of last night is this day's, and the next one is not taken for it. What was taken of another medicine, which
 * had this alarm, is no dose of it. Returns the doses as they rang `before`, by their new keys.
 */
export function moveAnswers(before: DrugReminder, reminder: DrugReminder): Alarm[] {
  const id = reminder.qvo_drug_reminder_id;
  const now = dayjs();
  const doses = asTheyStand(alarmsOf(before, now));
  moveEnd(before, reminder);
  const alarms = alarmsOf(reminder, now);
  const pairs = doses.flatMap((one) =>
    alarms.flatMap((other) => {
      const apart = Math.abs(other.at.diff(one.at, 'minutes'));
      return apart <= MOVED_BY_MINUTES || one.key.endsWith(isoDay(other.at)) ? { one, other, apart } : [];
    }),
  );
  const moved = [...nearestFirst(pairs)];
  const keys = new Map(moved.map(([one, other]) => [one.key, other.key]));
  const taken = new Set(keys.values());
  // Of two that became one, the row may have been that of the other.
  const keyNow = (key: string) => keys.get(key) ?? (taken.has(key) ? `${key}/former` : key);
  if (isAlike(remindedMedicine(before), remindedMedicine(reminder))) {
    renameAnswers(keyNow);
    for (const [{ at: skippedAt, answer }, { key, at }] of moved) {
      const isAsked = now.diff(at, 'hours', true) < HOURS_TO_ASK_ABOUT_DOSE;
      // Whoever skips a dose and moves it to later takes it then.
      if (answer?.isDone === false && at.isAfter(skippedAt) && isAsked) keepAnswer('drugReminders', key);
    }
  } else {
    renameAnswers((key) => (key.startsWith(`${id}/`) ? `former ${key}` : key));
    alarmWasSet('drugReminders', id);
  }
  return doses.map((dose) => ({ ...dose, key: keyNow(dose.key) }));
}

/** Many move an alarm by deleting it and adding another: that one asks about no dose that was answered in the old one. */
export function takeOver(reminder: DrugReminder): void {
  const doses = alarmsOf(reminder, dayjs());
  const days = leastDaysBetween(reminder.frequency);
  // Nearer to it than to the next one, which is another day's at the least.
  const reach = Math.max(MOVED_BY_MINUTES, (days - 1) * HALF_A_DAY);
  const pairs = answeredOf(reminder.qvo_drug_reminder_id).flatMap((one) => {
    const [nearest] = doses
      .map((other) => ({ one, other, apart: Math.abs(other.at.diff(one.at, 'minutes')) }))
      .filter(({ other, apart }) => apart <= reach || isoDay(other.at) === isoDay(dayjs(one.at)))
      .sort((pair, next) => pair.apart - next.apart);
    // Whoever skips a dose and moves it to later takes it then.
    return nearest && (one.isDone || nearest.apart * 60_000 < NEAR) ? nearest : [];
  });
  for (const [{ key: former }, same] of nearestFirst(pairs))
    renameAnswers((key) => (key === former ? same.key : key));
}

/** The last dose of a prescribed course is still the last at its new hour. With more or fewer a day, nobody knows which is. */
function moveEnd(before: DrugReminder, reminder: DrugReminder): void {
  const entry = endOf(reminder.qvo_drug_reminder_id);
  const { at } = readAnswers('drugReminders')[entry] ?? {};
  if (!at) return;
  const [hours = [], moved = []] = [before, reminder].map((one) =>
    byHour(one.drugReminderTimes).map(minutesOf),
  );
  const end = dayjs(at);
  const minutes = moved[hours.indexOf(end.hour() * 60 + end.minute())];
  const isKnown = minutes !== undefined && hours.length === moved.length;
  keepAnswer('drugReminders', entry, isKnown ? { at: end.hour(0).minute(minutes).valueOf() } : undefined);
}

function amountOf(course: Course): string {
  const { doses, instructions } = sayCourse(course);
  return doseText(doses[0]?.text, instructions);
}
