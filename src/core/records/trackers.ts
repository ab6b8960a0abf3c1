import type { Moment } from './moments';
/** When or how a reading was taken: fasting, after a meal. */
export type ConditionTag = { tag_id: number; tag_name: string };

/** A lab test that members measure themselves. */
export type TrackerLab = {
  qvo_lab_id: number;
  name: string;
  labUnit?: { unit?: string | null } | null;
  iconMedia?: { url?: string | null } | null;
  conditionTags?: ConditionTag[] | null;
  /** What may be typed, both ends included. Without a lower end, or with 0, anything may. */
  min_result?: number | string | null;
  max_result?: number | string | null;
  /** Its name in analytics. */
  lab_test_message?: string | null;
  tw_patient_category_id?: number | null;
};

/** One reading, which the server keeps among the lab results of a person's health record. */
export type TrackerReading = {
  qvo_phr_lab_result_id: number;
  qvo_lab_id?: number;
  phr_id?: number;
  /** As it was typed: "6.9", or "120/80" for a blood pressure. */
  result: string;
  unit?: string | null;
  lab_date?: string | null;
  condition_tag_id?: number | null;
  /** When it was entered. An older result has another day in `lab_date`. */
  created_at?: Moment | null;
  /** How the server classes the value. It is a text key as well. */
  readingMessage?: string | null;
  conditionTag?: { tag_name?: string | null } | null;
};
