import type { PhrId } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';

/** One number with its condition ("" without one), or a blood pressure's two values, the systolic first. */
export type ReadingAnswer = { value: string; tag_id: number | '' } | [systolic: string, diastolic: string];

export type EntryParams = {
  phrId: PhrId;
  qvo_lab_id: number;
  labToShow: TrackerLab;
  /** A text, or the key of one. */
  question: string;
  unit?: string | null;
  /** The next two count only with this. */
  fromChat?: boolean;
  onComplete?: (answer: ReadingAnswer) => void;
  /** Called when the member leaves without a reading. */
  stopLoader?: () => void;
};
