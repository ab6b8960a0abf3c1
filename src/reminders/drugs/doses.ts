import dayjs from 'dayjs';

import type { DrugReminder, DrugReminderTime } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { type TextKey, t } from '#/core/text/translate';
import { convertTo12, isoDay } from '#/core/utils/dates';
import { twoDigit } from '#/core/utils/numbers';
import { addAnswer, readAnswers } from '../answers';

/** By reminder id, the `next_reminder` that it had when its card was answered. */
const ANSWERED = 'drugReminders';

export const QUANTITIES = ['0.25', '0.5', '1', '1.5', '2', '2.5', '3'];

export const frequencies: { key: string; label: TextKey }[] = [
  { key: 'daily', label: 'drugsAdd_daily' },
  { key: 'every other day', label: 'drugsAdd_every_other_day' },
  { key: 'weekly', label: 'drugsAdd_weekly' },
  { key: 'twice a month', label: 'drugsAdd_twice_month' },
  { key: 'monthly', label: 'drugsAdd_monthly' },
];

type DueDose = { reminder: DrugReminder; dose: DrugReminderTime };

/** Empty for a frequency that the app doesn't know. */
export function frequencyText(frequency?: string): string {
  const known = frequencies.find(({ key }) => key === frequency);
  return known ? t(known.label) : '';
}

/** Of one dose, so that two tablets once a week are not taken for "twice weekly". */
export const quantityText = (quantity: string): string => t('doseQuantity', quantity);

/** The doses of a day, as they are shown. */
export const dosesOf = ({ frequency, drugReminderTimes }: Partial<DrugReminder> = {}) =>
  (drugReminderTimes ?? []).map(({ time, quantity }) => ({
    time: convertTo12(time, true, true),
    frequency: doseText(quantityText(quantity), frequencyText(frequency)),
  }));

/** "08:05:00", also of "8:05". */
export function fullTime(time: string): string {
  const [hours = 0, minutes = 0, seconds = 0] = String(time).split(':');
  return [hours, minutes, seconds].map(twoDigit).join(':');
}

/** The nearest dose of today that is still to come and has had no answer. */
export async function findDueDose(reminders: readonly DrugReminder[]): Promise<DueDose | undefined> {
  const answered = await readAnswers(ANSWERED);
  const now = dayjs().locale('en');
  const [nearest] = reminders
    .filter(({ next_reminder }) => next_reminder?.slice(0, 10) === isoDay(now))
    .filter((reminder) => answered[reminder.qvo_drug_reminder_id] !== reminder.next_reminder)
    .flatMap((reminder) => (reminder.drugReminderTimes ?? []).map((dose) => ({ reminder, dose })))
    .filter(({ dose }) => fullTime(dose.time) > now.format('HH:mm:ss'))
    .sort((one, other) => fullTime(one.dose.time).localeCompare(fullTime(other.dose.time)));
  return nearest;
}

/** One answer settles all doses of the reminder's day. */
export function settleDose({ reminder }: DueDose): Promise<void> {
  return addAnswer(ANSWERED, reminder.qvo_drug_reminder_id, reminder.next_reminder);
}
