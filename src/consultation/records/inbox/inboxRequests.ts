import {
  awaitedAdvice,
  isCallCompleted,
  isToCome,
  missedTitle,
  patientIdOf,
  stageOf,
  unheldFate,
  wasMissed,
  withItsDoctor,
} from '#/consultation/shared/consultationRecord';
import {
  consultationInfo,
  getConsultationInbox,
  getCurrentConsultation,
  getLatestConsultation,
} from '#/core/endpoints';
import { type Consultation, heldAt } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { orLastReading } from '#/core/store/lastReadings';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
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

/** What is said in place of a recommendation. */
export function missingAdvice(row: InboxRow) {
  const fate = fateOf(row);
  if (fate) return { title: fate, text: 'followUpMsg' } as const;
  const stage = stageOf(row, 'over');
  if (stage === 'booked') return { title: 'scheduledBannerTitle', text: 'followUpViewDesc' } as const;
  // One that broke off will never get any. Of one that never began, nobody may think that a doctor had nothing to advise.
  if (stage === 'over' && !isCallCompleted(row))
    return {
      title: wasMissed(row) ? missedTitle(row) : 'recommendationDetailsUnValidTitle',
      text: 'recommendationDetailsUnValidBody',
    } as const;
  return awaitedAdvice(row);
}

/** Without a line, a person's are found among those of the family, which are also read with any advice. */
export async function readPage(offset: number, whose: Whose): Promise<ApiResponse<InboxRow[]>> {
  const reply = await askPage(offset, whose);
  if (whose.phr_id && hasAnswered(reply)) return reply;
  const ofFamily = await orLastReading(`inbox ${offset}`, async () => reply);
  const isWanted = (row: InboxRow) => !whose.phr_id || isSameId(patientIdOf(row), whose.phr_id);
  return ofFamily.readAt ? { ...ofFamily, data: ofFamily.data?.filter(isWanted) } : ofFamily;
}

async function askPage(offset: number, whose: Whose): Promise<ApiResponse<InboxRow[]>> {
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
    data: markReplaced(response.data, Constants.store?.getState().consultationInfo.booked).sort(
      (one, other) => localMoment(toldAt(other)).diff(localMoment(toldAt(one))),
    ),
  };
}

/** The server sorts a follow-up by its booking, below what was asked before it took place. */
const toldAt = (row: InboxRow) => (isCallCompleted(row) ? heldAt(row) : row.date_added);

/** `booked` is the appointment to come, which is none of the inbox's yet. */
export function markReplaced(inbox: InboxRow[], booked: Consultation | null | undefined): InboxRow[] {
  const rows = booked ? [...inbox, booked] : inbox;
  return inbox.map((row) => ({ ...row, isReplaced: isReplaced(row, rows) }));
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
  const expand = 'info,serviceQuestion,phr,scheduledWithLocation';
  const current = await getCurrentConsultation({ expand });
  const { booked: known } = Constants.store?.getState().consultationInfo ?? {};
  // The servers name one consultation, and the booked one may stand behind another that waits.
  const isHidden = known && current.code === 200 && current.data && stageOf(current.data) !== 'booked';
  const { code, data } = isHidden ? await consultationInfo({ id: known.consultation_id, expand }) : current;
  const isNone = code === 404 || (isHidden && code === 403);
  if (code !== 200 && !isNone) return { code };
  if (isNone || !data || stageOf(data) !== 'booked') return { code: 200, data: {} };
  const booked = withItsDoctor(data);
  return { code: 200, data: isToCome(data) ? { scheduled: booked } : { unattended: booked } };
}
