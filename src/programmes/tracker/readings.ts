import { getPhrLabResults } from '#/core/endpoints/health';
import type { PhrId } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { momentOf, serverDay } from '#/core/utils/moments';
import { isBloodPressure, takenAt } from '#/programmes/shared/trackers';

/** Days are "YYYY-MM-DD", and both ends count. Without them: all readings up to today. */
export type ReadingQuery = {
  phrId: PhrId;
  qvo_lab_id: number;
  /** The tracker's. */
  unit?: string | null;
  from?: string;
  to?: string;
  tag_id?: number;
};

export const READINGS_A_PAGE = 20;
/** For whoever needs them all. */
const MOST_A_PAGE = 50;

/** A day so many days after another, or after today. */
export function dayAfter(days: number, day?: string): string {
  return isoDay((day ? dayOf(day) : today()).add(days, 'day'));
}

/**
 * The first pages of a person's readings of one tracker, and whether there are more. A page goes by when its readings were
 * entered: after twenty from a notebook, the newest day may stand on any later one. Then it takes them all.
 */
export async function getPages(query: ReadingQuery, count = 1) {
  const pages = await Promise.all(
    Array.from({ length: count }, (_, place) => askForReadings(query, place + 1)),
  );
  const last = pages.at(-1);
  const hasMore = (last?.data?.length ?? 0) + (last?.emptyRows ?? 0) >= READINGS_A_PAGE;
  const failed: ApiResponse<TrackerReading[]> | undefined = pages.find(({ code }) => code !== 200);
  if (failed) return { ...failed, hasMore };

  const rows = pages.flatMap((page) => page.data ?? []);
  const data = readingsOf(query, rows);
  const newest = data[0] && takenAt(data[0]).date;
  const isNewest = last?.data?.some(({ created_at }) => newest && newest >= takenAt({ created_at }).date);
  return hasMore && !isNewest
    ? { ...(await getAllReadings(query)), hasMore: false }
    : { code: 200, data, hasMore };
}

/**
 * The newest day first. The server's days begin with those of UTC, so it is asked for more than the phone's days. A
 * result of the health record whose unit nobody knows can't stand beside readings, but a blood pressure has only one.
 */
function readingsOf(
  { qvo_lab_id, unit, from = '', to }: ReadingQuery,
  results: TrackerReading[],
): TrackerReading[] {
  return results
    .map((reading) => ({ reading, day: takenAt(reading).date }))
    .filter(
      ({ reading, day }) =>
        day >= from && !(to && day > to) && (reading.unit || !unit || isBloodPressure(qvo_lab_id)),
    )
    .sort((one, other) => other.day.localeCompare(one.day))
    .map(({ reading }) => reading);
}

/**
 * The server filters by when a reading was entered, which is never before its day, but may be months later: then it stood
 * in a notebook. So `to` is no end here.
 */
function askForReadings({ phrId, qvo_lab_id, from, tag_id }: ReadingQuery, page: number, size?: number) {
  const first = from && serverDay(momentOf(dayOf(from).startOf('day')));
  const last = serverDay(momentOf(today().endOf('day')));
  return getPhrLabResults({
    filter: {
      'phr.phr_id': phrId,
      'qvo_lab.qvo_lab_id': qvo_lab_id,
      // To the server a day means its first second.
      'qvo_phr_lab_result.created_at': { gte: first ?? '', lte: dayAfter(1, last) },
      'qvo_phr_lab_result.condition_tag_id': tag_id,
    },
    sort: '-qvo_phr_lab_result_id',
    expand: 'readingMessage,conditionTag',
    page: page > 1 ? page : undefined,
    'per-page': size,
  });
}

/** Every page, so that the newest day comes first whenever it was entered. */
export async function getAllReadings(query: ReadingQuery): Promise<ApiResponse<TrackerReading[]>> {
  const byId = new Map<number, TrackerReading>();
  for (let page = 1; ; page++) {
    const response = await askForReadings(query, page, MOST_A_PAGE);
    if (response.code !== 200) return response;

    const known = byId.size;
    for (const reading of response.data ?? []) byId.set(reading.qvo_phr_lab_result_id, reading);
    const total = Number(response.responseHeaders?.['x-pagination-total-count'] ?? 0);
    if (byId.size >= total || byId.size === known)
      return { ...response, data: readingsOf(query, [...byId.values()]) };
  }
}
