import type { DrugReminder } from '#/core/records/reminders';
import { localName } from '#/core/text/localName';
import { frequencyText } from './doses';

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
  /** Of the brand that the name was picked as. */
  drugId?: number | string | null;
  frequency: string;
  times: DoseRow[];
  /** Null for life, and empty while a date is still to be chosen. */
  end_date: string | null;
};

export function emptyRow(): DoseRow {
  const letter = () => String.fromCharCode(97 + Math.floor(Math.random() * 26));
  return { key: Array.from({ length: 5 }, letter).join(''), time: '', quantity: '' };
}

export function emptyEntry(): DrugEntry {
  return { name: '', frequency: '', times: [emptyRow()], end_date: null };
}

export function entryOf(reminder: DrugReminder & { drug_name?: string }): DrugEntry {
  const { drugCommercial: brand, frequency = '' } = reminder;
  const times = (reminder.drugReminderTimes ?? []).map(({ qvo_drug_reminder_time_id, time, quantity }) => ({
    ...emptyRow(),
    qvo_drug_reminder_time_id,
    time: time ?? '',
    quantity: String(quantity ?? ''),
  }));
  return {
    name: reminder.drug_name || localName(brand) || reminder.name || '',
    drugId: reminder.drug_commercial_id,
    frequency: frequencyText(frequency) ? frequency : '',
    times: times.length > 0 ? times : [emptyRow()],
    end_date: reminder.end_date || null,
  };
}

/** The first field that is still to be filled in. A dose goes by the key of its row. */
export function firstMissing({ name, frequency, times, end_date }: DrugEntry): string | undefined {
  if (!name.trim()) return 'name';
  if (!frequency) return 'frequency';
  const row = times.find(({ time, quantity }) => !time || !quantity);
  return row?.key ?? (end_date === '' ? 'stopDate' : undefined);
}
