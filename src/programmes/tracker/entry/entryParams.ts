import type { PhrId } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';

/** One number with its condition ("" without one), or a blood pressure's two values, the systolic first. */
type ReadingAnswer = { value: string; tag_id: number | '' } | string[];

/** What stands in the form. Without a day, the reading is of the one on which it was typed. */
export type TypedEntry = { value: string; diastolic: string; tag_id: number | ''; day: string };

export type EntryParams = {
  phrId: PhrId;
  qvo_lab_id: number;
  labToShow: TrackerLab;
  /** A text, or the key of one. */
  question: string;
  unit?: string | null;
  /** The next two count only with this. */
  fromChat?: boolean;
  onComplete?: (answer: ReadingAnswer, day: string) => void;
  /** Called when the member leaves without a reading. */
  stopLoader?: () => void;
};
