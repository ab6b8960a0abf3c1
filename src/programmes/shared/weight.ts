import { labs } from '#/core/endpoints';
import { getPhrLabResults } from '#/core/endpoints/health';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { dayText } from '#/ui/dayText';
import { latestReadingTitle, TRACKER_EXPANSIONS, takenAt } from './trackers';

const KILOGRAM = /^(kg|كغ|كجم|كيلو)/i;

/** Nothing but its unit tells the weight from other trackers. */
export const isWeight = ({ labUnit }: TrackerLab): boolean => KILOGRAM.test(labUnit?.unit ?? '');

/** The newest reading of a person's weight, in words and with its day. Without one, nothing. */
export async function latestWeight(phrId: PhrId | undefined): Promise<ApiResponse<string>> {
  const trackers = await labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS });
  const tracker = trackers.data?.find(isWeight);
  if (!tracker) return { code: trackers.code };
  const { code, data } = await getPhrLabResults({
    filter: { 'phr.phr_id': phrId, 'qvo_lab.qvo_lab_id': tracker.qvo_lab_id },
    sort: '-qvo_phr_lab_result_id',
  });
  const [reading] = data ?? [];
  if (code !== 200 || !reading) return { code };
  const day = dayText(takenAt(reading).date);
  const weight = `${reading.result} ${t('measurementTool_kilogram')}`;
  return { code, data: `${latestReadingTitle(tracker)}: ${weight} (${day})` };
}
