import { getPhrLabResults } from '#/core/endpoints/health';
import type { PhrId } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isoDay } from '#/core/time/dates';
import { dayOf, today } from '#/core/time/days';
import { momentOf, serverDay } from '#/core/time/moments';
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

/** A day so many days after another, or after today. */
export function dayAfter(days: number, day?: string): string {
  return isoDay((day ? dayOf(day) : today()).add(days, 'day'));
}

/** One page of a person's readings of one tracker, the newest first. */
export async function getReadings(query: ReadingQuery, page = 1): Promise<ApiResponse<TrackerReading[]>> {
  const response = await askForReadings(query, page);
  if (response.code !== 200 || !response.data) return response;
  const data = readingsOf(query, response.data);
  // A page that came up short would end the list.
  const emptyRows = (response.emptyRows ?? 0) + response.data.length - data.length;
  return { ...response, data, emptyRows };
}

/** The first pages of them, and whether there are more. */
export async function getPages(query: ReadingQuery, count: number) {
  const pages = await Promise.all(Array.from({ length: count }, (_, place) => getReadings(query, place + 1)));
  const last = pages.at(-1);
  const hasMore = (last?.data?.length ?? 0) + (last?.emptyRows ?? 0) >= READINGS_A_PAGE;
  const failed: ApiResponse<TrackerReading[]> | undefined = pages.find(({ code }) => code !== 200);
  return { ...(failed ?? { code: 200, data: pages.flatMap(({ data }) => data ?? []) }), hasMore };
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

function askForReadings({ phrId, qvo_lab_id, from, to, tag_id }: ReadingQuery, page: number) {
  const first = from && serverDay(momentOf(dayOf(from).startOf('day')));
  const last = serverDay(momentOf((to ? dayOf(to) : today()).endOf('day')));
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
  });
}

/** Every page: three readings a day fill the first one before a week is over. */
export async function getAllReadings(query: ReadingQuery): Promise<ApiResponse<TrackerReading[]>> {
  const byId = new Map<number, TrackerReading>();
  for (let page = 1; ; page++) {
    const response = await askForReadings(query, page);
    if (response.code !== 200) return response;

    const known = byId.size;
    for (const reading of response.data ?? []) byId.set(reading.qvo_phr_lab_result_id, reading);
    const total = Number(response.responseHeaders?.['x-pagination-total-count'] ?? 0);
    if (byId.size >= total || byId.size === known)
      return { ...response, data: readingsOf(query, [...byId.values()]) };
  }
}
