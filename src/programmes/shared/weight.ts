import { labs } from '#/core/endpoints';
import type { PhrId, PhrLabResult } from '#/core/records/health';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { getReadings } from '../tracker/readings';
import { TRACKER_EXPANSIONS } from './trackers';

const KILOGRAM = /^(kg|كغ|كجم|كيلو)/i;

/** Nothing but its unit tells the weight from other trackers. */
export const isWeight = ({ labUnit }: TrackerLab): boolean => KILOGRAM.test(labUnit?.unit ?? '');

/** The newest reading of a person's weight. Without one, nothing. */
async function newestWeight(phrId: PhrId): Promise<ApiResponse<TrackerReading>> {
  const trackers = await labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS });
  if (trackers.code !== 200) return asFailure(trackers);
  const tracker = trackers.data?.find(isWeight);
  if (!tracker) return { code: 200 };
  const readings = await getReadings({ phrId, qvo_lab_id: tracker.qvo_lab_id });
  if (readings.code !== 200) return asFailure(readings);
  return { code: 200, data: readings.data?.find(({ unit }) => KILOGRAM.test(unit ?? '')) };
}

/**
 * A doctor is told the weight of the record, which is that of the newest reading. When that was mistyped and has been
 * deleted, the one before it counts again, unless somebody has changed the record since.
 */
export async function forgetWeight(
  phrId?: PhrId,
  deleted?: Pick<PhrLabResult, 'result' | 'unit'>,
): Promise<void> {
  if (!phrId || !deleted || !KILOGRAM.test(deleted.unit ?? '')) return;
  const { data: person } = await readPerson(phrId);
  if (!person || Number(person.weight) !== Number(deleted.result)) return;
  const { code, data: before } = await newestWeight(phrId);
  if (code === 200) await changePerson(phrId, { weight: before?.result ?? '' });
}
