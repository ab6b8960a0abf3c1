import type { PhrId } from './health';

/** One dose of each day on which a reminder falls. */
export type DrugReminderTime = {
  qvo_drug_reminder_time_id: number;
  qvo_drug_reminder_id?: number;
  /** "08:05:00". Older entries lack the seconds, or the minutes too. */
  time: string;
  quantity: string;
};

export type DrugReminder = {
  qvo_drug_reminder_id: number;
  phr_id?: PhrId;
  name?: string | null;
  drugCommercial?: { name_ar?: string; name_en?: string } | null;
  frequency?: string;
  /** The last day. A drug without one is taken for life. */
  end_date?: string | null;
  /** The day on which the doses fall next. */
  next_reminder?: string | null;
  drugReminderTimes?: DrugReminderTime[];
};

export type KindOfMilk = 'breast feeding' | 'bottle feeding';

export type LactationAlarm = {
  id: number;
  phr_id?: PhrId;
  /** "08:05:00". */
  time: string;
  kind_of_milk?: KindOfMilk;
  amount?: string;
  /** 1 on, 0 off. */
  status: number;
};
