import { isToCome, stageOf, unheldFate } from '#/consultation/shared/consultationRecord';
import { getConsultationInbox, getCurrentConsultation, getLatestConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';
import { pageAt } from '#/ui/lists/pageAt';

export const PAGE_SIZE = 50;
/** The category of the consultations within a health programme. */
export const PROGRAMME = 4;

/** Without a person: those of the whole family. */
type Whose = { phr_id?: PhrId };

export type InboxRow = Consultation & {
  /** A booked call that nobody held: another was booked afterwards for the same consultation. */
  isReplaced?: boolean;
};

/** What became of a booked call that nobody held, as a text. To move one is to cancel it and to book another. */
export function fateOf(row: InboxRow) {
  const fate = unheldFate(row);
  return fate === 'followUpCancelledTitle' && row.isReplaced ? 'followUpMoved' : fate;
}

export async function readPage(offset: number, whose: Whose): Promise<ApiResponse<InboxRow[]>> {
  const response = await getConsultationInbox({
    expand:
      'serviceQuestion,member,location.nextShift,location.avatar,phr,info,recommendationInfo,doctorConference,offlineChatService',
    'per-page': PAGE_SIZE,
    filter: whose,
    sort: '-consultation_id',
    page: pageAt(offset, PAGE_SIZE),
  });
  if (response.code !== 200 || !response.data) return response;
  return {
    ...response,
    data: response.data.map((row, _, rows) => ({ ...row, isReplaced: isReplaced(row, rows) })),
  };
}

function isReplaced(row: Consultation, rows: Consultation[]): boolean {
  const parent = row.parent_consultation_id;
  if (!parent || !unheldFate(row)) return false;
  return rows.some(
    ({ scheduled_to, consultation_id, parent_consultation_id }) =>
      scheduled_to && consultation_id > row.consultation_id && isSameId(parent_consultation_id ?? '', parent),
  );
}

export function fetchLatestConsultation() {
  return getLatestConsultation({ expand: 'location, phr, serviceQuestion, info' });
}

type Booked = {
  scheduled?: Consultation;
  /** No doctor came at its hour. */
  unattended?: Consultation;
};

/** "There is none" is an answer too, unlike a failure. */
export async function fetchScheduledConsultation(): Promise<ApiResponse<Booked>> {
  const { code, data } = await getCurrentConsultation({
    expand: 'info,serviceQuestion,phr,scheduledWithLocation',
  });
  if (code !== 200 && code !== 404) return { code };
  if (code !== 200 || !data || stageOf(data) !== 'booked') return { code: 200, data: {} };
  const booked = { ...data, location: data.scheduledWithLocation };
  return { code: 200, data: isToCome(data) ? { scheduled: booked } : { unattended: booked } };
}
