import type { PhrId, PhrLabResult, PhrPerson } from '#/core/records/health';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { asFailure, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { untilAnswered } from '#/core/service/untilAnswered';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { notedWeight, noteWeight, type Weight } from '#/phr/shared/measures';
import { dayText } from '#/ui/text/dayText';
import { getPages } from '../tracker/readings';
import { forgetMeasured } from './lowReading';
import { latestReadingTitle, readTrackers, takenAt } from './trackers';

const KILOGRAM = /^(kg|كغ|كجم|كيلو)/i;

/** Nothing but its unit tells the weight from other trackers. */
export const isWeight = ({ labUnit }: TrackerLab): boolean => KILOGRAM.test(labUnit?.unit ?? '');

/** The latest readings of a person's weight, the newest first. Without a tracker, nothing. */
async function readWeights(
  phrId: PhrId,
): Promise<ApiResponse<{ tracker: TrackerLab; weights: TrackerReading[] }>> {
  const trackers = await readTrackers();
  if (trackers.code !== 200) return asFailure(trackers);
  const tracker = trackers.data?.find(isWeight);
  if (!tracker) return { code: 200 };
  const readings = await getPages({ phrId, qvo_lab_id: tracker.qvo_lab_id });
  if (readings.code !== 200) return asFailure(readings);
  const weights = readings.data?.filter(({ unit }) => KILOGRAM.test(unit ?? '')) ?? [];
  return { code: 200, data: { tracker, weights } };
}

/** The newest in words, with its day. */
export async function latestWeight(phrId: PhrId): Promise<ApiResponse<string>> {
  const { data, ...reply } = await readWeights(phrId);
  const [reading] = data?.weights ?? [];
  if (!data || !reading) return reply;
  const day = dayText(takenAt(reading).date);
  const weight = `${reading.result} ${t('measurementTool_kilogram')}`;
  return { code: 200, data: `${latestReadingTitle(data.tracker)}: ${weight} (${day})` };
}

type Weighing = Pick<TrackerReading, 'result' | 'unit' | 'lab_date' | 'created_at'>;

/**
 * A doctor is told the weight of the record: the newest of all, whether a reading or the member has told it. Of one day
 * the reading counts.
 */
async function keepNewest(
  { phr_id, weight }: PhrPerson,
  reading?: Weighing,
  told?: Weight,
): Promise<ApiResponse> {
  const read = reading && { weight: Number(reading.result), day: takenAt(reading).date };
  const isToldLater = told && !(read && read.day >= (told.day ?? told.foundOn ?? ''));
  const newest = isToldLater ? told : read;
  const isNew = newest?.weight !== Number(weight);
  const reply = isNew
    ? await changePerson(phr_id, { weight: newest ? `${newest.weight}` : '' })
    : { code: 200 };
  if (newest && reply.code === 200) noteWeight(phr_id, { ...newest, told });
  return reply;
}

/** The reading is saved or gone by now, so nobody would press again, and doses go by the record. */
async function follow(
  phrId: PhrId,
  { unit }: Pick<PhrLabResult, 'unit'>,
  change: (person: PhrPerson) => Promise<ApiResponse>,
): Promise<void> {
  if (!KILOGRAM.test(unit ?? '')) return;
  const isSameMember = rememberMember();
  await untilAnswered(`weight of ${phrId}`, async () => {
    if (!isSameMember()) return true;
    const { data: person, ...reply } = await readPerson(phrId);
    const { code } = person ? await change(person) : reply;
    return code === 200 || isRefusal(code);
  });
}

/** For whoever has saved a reading, which may be an older one, or of something else. */
export const recordWeight = (phrId: PhrId, reading: Weighing): Promise<void> =>
  follow(phrId, reading, async (person) => {
    const isOfToday = reading.lab_date === isoDay();
    const { data, ...reply } = isOfToday ? { code: 200, data: undefined } : await readWeights(phrId);
    if (reply.code !== 200) return reply;
    const [newest = reading, before] = data?.weights ?? [];
    const found = { weight: Number(person.weight), foundOn: isoDay() };
    const isFound = (one?: Weighing) => Number(one?.result) === found.weight;
    // Another phone may have recorded it with its reading. The new one tells nothing of that.
    const isRead = [newest, before].filter(isFound).length > (isFound(reading) ? 1 : 0);
    const { told } = notedWeight(person) ?? { told: found.weight && !isRead ? found : undefined };
    return keepNewest(person, newest, told);
  });

/** Once a reading was deleted, nothing more is said of it, and of a weight the one before it counts again. */
export async function forgetReading(
  phrId?: PhrId,
  deleted?: Pick<PhrLabResult, 'result' | 'unit'>,
): Promise<void> {
  if (!phrId || !deleted) return;
  forgetMeasured(phrId, deleted.result);
  await follow(phrId, deleted, async (person) => {
    // Somebody may have changed the record since.
    if (Number(person.weight) !== Number(deleted.result)) return { code: 200 };
    const { data, ...reply } = await readWeights(phrId);
    return reply.code === 200 ? keepNewest(person, data?.weights[0], notedWeight(person)?.told) : reply;
  });
}
