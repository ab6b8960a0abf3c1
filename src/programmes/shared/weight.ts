import { labs } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { dayText } from '#/ui/text/dayText';
import { getReadings } from '../tracker/readings';
import { latestReadingTitle, TRACKER_EXPANSIONS, takenAt } from './trackers';

const KILOGRAM = /^(kg|كغ|كجم|كيلو)/i;

/** Nothing but its unit tells the weight from other trackers. */
export const isWeight = ({ labUnit }: TrackerLab): boolean => KILOGRAM.test(labUnit?.unit ?? '');

/** The newest reading of a person's weight, in words and with its day. Without one, nothing. */
export async function latestWeight(phrId: PhrId): Promise<ApiResponse<string>> {
  const trackers = await labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS });
  if (trackers.code !== 200) return asFailure(trackers);
  const tracker = trackers.data?.find(isWeight);
  if (!tracker) return { code: 200 };
  const readings = await getReadings({ phrId, qvo_lab_id: tracker.qvo_lab_id });
  if (readings.code !== 200) return asFailure(readings);
  const reading = readings.data?.find(({ unit }) => KILOGRAM.test(unit ?? ''));
  if (!reading) return { code: 200 };
  const day = dayText(takenAt(reading).date);
  const weight = `${reading.result} ${t('measurementTool_kilogram')}`;
  return { code: 200, data: `${latestReadingTitle(tracker)}: ${weight} (${day})` };
}
