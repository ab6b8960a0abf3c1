import type { PhrId } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import { useRemoval } from '#/phr/shared/useRemoval';
import { takenAt } from '#/programmes/shared/trackers';
import { forgetWeight } from '#/programmes/shared/weight';
import { valueText } from './ReadingRow';

/** Deletes a reading after a question that names it. */
export function useReadingRemoval(phrId: PhrId) {
  const { isLeft, askToRemove } = useRemoval('lab');
  const onDelete = (reading: TrackerReading) => {
    const name = [valueText(reading), takenAt(reading).date].join(', ');
    askToRemove(reading, name, () => forgetWeight(phrId, reading));
  };
  return { isLeft, onDelete };
}
