import type { PhrId } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import { useRemoval } from '#/phr/shared/useRemoval';
import { forgetWeight } from '#/programmes/shared/weight';

/** Deletes a reading after a question. */
export function useReadingRemoval(phrId: PhrId) {
  const { isLeft, askToRemove } = useRemoval('lab');
  const onDelete = (reading: TrackerReading) => askToRemove(reading, () => forgetWeight(phrId, reading));
  return { isLeft, onDelete };
}
