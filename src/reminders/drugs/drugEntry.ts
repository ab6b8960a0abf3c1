import dayjs from 'dayjs';

import { hasEnded } from '#/core/medicine/course';
import { lastDoseOf } from '#/core/medicine/doses';
import { frequencies } from '#/core/medicine/frequency';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';

/** What the servers know as the quantity of a dose. */
export const QUANTITIES = ['0.25', '0.5', '1', '1.5', '2', '2.5', '3'];

/** A dose as the form holds it: time and quantity are empty until chosen. */
export type DoseRow = {
  key: string;
  time: string;
  quantity: string;
  /** Of a row that came from the server. */
  qvo_drug_reminder_time_id?: number;
  /** Of a row that the member added. */
  type?: 'create';
};

/** What the form of a reminder holds. */
export type DrugEntry = {
  name: string;
  frequency: string;
  times: DoseRow[];
  /** Null for life, and empty while a date is still to be chosen. */
  end_date: string | null;
  /** Until the member chooses when it ends: for how many days it was prescribed, and when. */
  prescribed?: { days: number; at: number } | null;
  /** The moment of the last that was prescribed. The servers know only its day, and ring at the later hours too. */
  lastDose?: number;
};

export function emptyRow(quantity = ''): DoseRow {
  const letter = () => String.fromCharCode(97 + Math.floor(Math.random() * 26));
  return { key: Array.from({ length: 5 }, letter).join(''), time: '', quantity };
}

export function emptyEntry(): DrugEntry {
  return { name: '', frequency: '', times: [emptyRow()], end_date: null };
}

export function entryOf(reminder: DrugReminder): DrugEntry {
  const { frequency, end_date } = reminder;
  const times = (reminder.drugReminderTimes ?? []).map(({ qvo_drug_reminder_time_id, time, quantity }) => ({
    ...emptyRow(String(quantity ?? '')),
    qvo_drug_reminder_time_id,
    time: time ?? '',
  }));
  return {
    name: medicineName(reminder),
    frequency: frequencies.find(({ key }) => key === frequency)?.key ?? '',
    times: times.length > 0 ? times : [emptyRow()],
    end_date: endFrom(end_date),
  };
}

/** A course that is over can only go on until a new day. */
const endFrom = (lastDay?: string | null): DrugEntry['end_date'] =>
  hasEnded(lastDay) ? '' : lastDay || null;

/** With its last day as the chosen hours have it, so that every prescribed dose rings. */
export function withEnd(entry: DrugEntry): DrugEntry {
  const { prescribed, times, frequency } = entry;
  if (!prescribed) return entry;
  const now = dayjs();
  const since = dayjs(prescribed.at);
  // A medicine is often fetched days later, and then still taken for as long. Of a course that is long over nobody knows.
  const begin = now.diff(since, 'day') < prescribed.days ? now : since;
  const last = lastDoseOf({ doses: times, frequency }, begin, prescribed.days);
  return { ...entry, end_date: last.day, lastDose: last.at.valueOf() };
}

/** The first field that is still to be filled in. A dose goes by the key of its row. */
export function firstMissing({ name, frequency, times, end_date }: DrugEntry): string | undefined {
  if (!name.trim()) return 'name';
  if (!frequency) return 'frequency';
  const row = times.find(({ time, quantity }) => !time || !quantity.trim());
  // Midnight may have passed since the last day was chosen.
  return row?.key ?? (end_date === '' || hasEnded(end_date) ? 'stopDate' : undefined);
}
