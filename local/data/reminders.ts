/*
 * Makes sample drug reminders and a baby's feeding alarms, dated from the day on which they are
 * asked for. Some doses have a fixed hour, while others are placed a little ahead of the present
 * so that one is still to come.
 */
import { now } from '../clock';
import { dayText, wallClock } from '../dates';
import type { DrugReminder, LactationReminder } from '../types';

/** Doses fall by the members' own clock. */
export const membersToday = (): string => dayText(wallClock());

/**
 * Two hours on, cut to the full hour: 14:40 gives '16:00:00'. From 22:00 the sum passes 23, and
 * '23:59:00' keeps the dose on the same day.
 */
function laterToday(): string {
  const hour = new Date(now()).getHours() + 2;
  return hour > 23 ? '23:59:00' : `${String(hour).padStart(2, '0')}:00:00`;
}

type Drug = {
  id: number;
  phr_id: number;
  name: string;
  frequency?: string;
  doses: [time: string, quantity: string][];
};

/**
 * The member's id is the record's without its last digit: 1014 gives 101. Dose ids append the
 * place, so 4503 has 45030 and 45031; an eleventh dose would run into the ids of 4504.
 */
const reminder = ({ id, phr_id, name, frequency = 'daily', doses }: Drug): DrugReminder => ({
  qvo_drug_reminder_id: id,
  member_id: Math.floor(phr_id / 10),
  phr_id,
  name,
  drug_commercial_id: null,
  drugCommercial: null,
  frequency,
  start_date: membersToday(),
  end_date: null,
  drugReminderTimes: doses.map(([time, quantity], place) => ({
    qvo_drug_reminder_time_id: id * 10 + place,
    qvo_drug_reminder_id: id,
    time,
    quantity,
  })),
});

/**
 * The first reminder sets its brand after the spread, since reminder() fills those fields with
 * null.
 */
export const sampleReminders = (): DrugReminder[] => [
  {
    ...reminder({ id: 4501, phr_id: 1010, name: 'ثيروكال', doses: [['07:00:00', '1']] }),
    drug_commercial_id: 7006,
    drugCommercial: { drug_commercial_id: 7006, name_ar: 'ثيروكال', name_en: 'Thyrocal' },
  },
  reminder({ id: 4502, phr_id: 1010, name: 'فيتامين د', frequency: 'weekly', doses: [[laterToday(), '2']] }),
  reminder({
    id: 4503,
    phr_id: 1014,
    name: 'غلوكوريد',
    doses: [
      ['08:30:00', '1'],
      ['20:30:00', '0.5'],
    ],
  }),
  reminder({ id: 4504, phr_id: 1040, name: 'فولينا', doses: [[laterToday(), '1']] }),
  reminder({ id: 4505, phr_id: 1054, name: 'نقط فيتامين د', doses: [[laterToday(), '1']] }),
];

/** Of Huda's baby. */
export const sampleFeedingAlarms = (): LactationReminder[] =>
  ['06:00:00', '10:30:00', '15:30:00', '23:30:00'].map((time, place) => ({
    id: 4701 + place,
    member_id: 105,
    phr_id: 1054,
    time,
    kind_of_milk: place === 2 ? 'bottle feeding' : 'breast feeding',
    amount: '',
    status: place === 1 ? 0 : 1,
  }));
