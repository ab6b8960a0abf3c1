import dayjs, { type Dayjs } from 'dayjs';

import { frequencies } from '#/core/medicine/frequency';
import type { DrugReminder, DrugReminderTime } from '#/core/records/reminders';
import { HOURS_TO_ASK_ABOUT_DOSE } from '#/core/settings/medicalFigures';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { addAnswer, readAnswers } from '../answers';

/** By reminder and dose, the day of the dose that was answered last. */
const ANSWERED = 'drugReminders';

export type DueDose = { reminder: DrugReminder; dose: DrugReminderTime; day: string; at: Dayjs };

const keyOf = ({ reminder, dose }: DueDose) =>
  `${reminder.qvo_drug_reminder_id}/${dose.qvo_drug_reminder_time_id}`;

/**
 * The dose to ask about: the last one whose time has come, for a while, and else the next of today. A notice asks about
 * its own medicine first.
 */
export async function findDueDose(
  reminders: readonly DrugReminder[],
  ofNotice?: number | string,
): Promise<DueDose | undefined> {
  const answered = await readAnswers(ANSWERED);
  const now = dayjs();
  const isOfNotice = ({ reminder }: DueDose) => isSameId(reminder.qvo_drug_reminder_id, ofNotice);
  const isAskedAbout = (due: DueDose) =>
    answered[keyOf(due)] !== due.day &&
    (now.diff(due.at, 'hours', true) < HOURS_TO_ASK_ABOUT_DOSE ||
      (isOfNotice(due) && due.day === isoDay(now)));
  const doses = reminders.flatMap(dosesAround).filter(isAskedAbout);
  const past = doses
    .filter(({ at }) => !at.isAfter(now))
    .sort((one, other) => other.at.diff(one.at) || Number(isOfNotice(other)) - Number(isOfNotice(one)));
  const coming = doses.filter(({ at }) => at.isAfter(now)).sort((one, other) => one.at.diff(other.at));
  return past.find(isOfNotice) ?? past[0] ?? coming[0];
}

export function settleDose(due: DueDose): Promise<void> {
  return addAnswer(ANSWERED, keyOf(due), due.day);
}

/** The doses of today, and of yesterday for whoever is asked after midnight. */
function dosesAround(reminder: DrugReminder): DueDose[] {
  return [today(), today().subtract(1, 'day')].flatMap((date) => {
    const day = isoDay(date);
    const doses = (reminder.drugReminderTimes ?? []).map((dose) => {
      const [hour = 0, minute = 0] = dose.time.split(':').map(Number);
      return { reminder, dose, day, at: date.hour(hour).minute(minute) };
    });
    return doses.filter(({ at }) => fallsOn(reminder, date, at.isAfter(dayjs())));
  });
}

/** Once a dose's time has come, the server may name the next day already. */
function fallsOn({ next_reminder, end_date, frequency }: DrugReminder, date: Dayjs, isComing: boolean) {
  if (end_date && isoDay(date) > isoDay(end_date)) return false;
  const interval = frequencies.find(({ key }) => key === frequency)?.days;
  if (!next_reminder) return !isComing && interval === 1;
  const away = dayOf(next_reminder).diff(date, 'day');
  return away === 0 || (!isComing && away > 0 && interval !== undefined && away % interval === 0);
}
