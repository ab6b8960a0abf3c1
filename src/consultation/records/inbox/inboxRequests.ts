import { stageOf } from '#/consultation/shared/consultationRecord';
import { getConsultationInbox, getCurrentConsultation, getLatestConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { pageAt } from '#/ui/lists/pageAt';

export const PAGE_SIZE = 50;
/** The category of the consultations within a health programme. */
export const PROGRAMME = 4;

const NEWEST_FIRST = '-consultation_id';

/** Without a person: those of the whole family. */
type Whose = { phr_id?: PhrId };

export const readPage = (
  offset: number,
  whose: Whose,
  ofProgrammes: boolean,
): Promise<ApiResponse<Consultation[]>> =>
  getConsultationInbox({
    expand:
      'serviceQuestion,member,location.nextShift,location.avatar,phr,info,recommendationInfo,doctorConference',
    'per-page': PAGE_SIZE,
    filter: { ...(ofProgrammes && { qvo_consultation_category_id: PROGRAMME }), ...whose },
    sort: NEWEST_FIRST,
    page: pageAt(offset, PAGE_SIZE),
  });

export async function getUnReadConsultationsCount(whose: Whose): Promise<ApiResponse<number>> {
  const { responseHeaders } = await getConsultationInbox({
    'per-page': 1,
    filter: { recommended: 1, seen_recommendation: 0, ...whose },
    sort: NEWEST_FIRST,
  });
  const count = Number.parseInt(responseHeaders?.['x-pagination-total-count'] ?? '0', 10);
  return Number.isNaN(count) ? {} : { code: 200, data: count };
}

export function fetchLatestConsultation() {
  return getLatestConsultation({ expand: 'location, phr, serviceQuestion, info' });
}

/** Also one to which no doctor came. "There is none" is an answer too, unlike a failure. */
export async function fetchScheduledConsultation(): Promise<ApiResponse<{ booked?: Consultation }>> {
  const { code, data } = await getCurrentConsultation({
    expand: 'info,serviceQuestion,phr,scheduledWithLocation',
  });
  if (code !== 200 && code !== 404) return { code };
  if (code !== 200 || !data || stageOf(data) !== 'booked') return { code: 200, data: {} };
  return { code: 200, data: { booked: { ...data, location: data.scheduledWithLocation } } };
}
