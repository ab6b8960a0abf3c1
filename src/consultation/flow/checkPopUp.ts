import dayjs from 'dayjs';

import {
  closeStatusOf,
  convertResponseToConsultation,
  isChat,
  isLive,
  neverBegan,
  unheldFate,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { showRatingView, showReasonsView, showRecallPopUp } from '#/consultation/shared/popups';
import { tellOfVainWait } from '#/consultation/tracking/endOfWait';
import { isGivenUp } from '#/consultation/tracking/giveUp';
import { getLatestConsultation } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { isRefusal } from '#/core/service/responses';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, keepQuestion, updateLastConsultation } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { localMoment } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { consultationScreen, isFlowOpen, isRoomOpen, newQuestionOf, withoutConsultation } from './steps';

const PARTS =
  'doctorConference,serviceQuestion,info,memberServiceRating,pusherConnection,location,recommendationInfo';
/** Holds the id of the last consultation that has had its turn to ask something. */
const HANDLED = 'consultationPopUp';
const RATED_WITHIN_DAYS = 60;

/**
 * Looks at the member's last consultation: reopens a running one, or asks what a closed one leaves to ask. A
 * `storedRequest` that the last run left unfinished is taken up where it was. `onUnanswered` hears that the
 * server said nothing of the consultation in hand, which may still be waiting or running.
 */
export async function checkPopUp(
  storedRequest?: ConsultationRequest | null,
  onUnanswered?: () => void,
): Promise<void> {
  const { store } = Constants;
  if (!store?.getState().loggedUser) return;
  const before = store.getState().consultation;
  const { code, data } = await getLatestConsultation({ expand: PARTS });
  const { loggedUser, consultation: inHand, consultationInfo } = store.getState();
  if (!loggedUser) return;

  const record = code === 200 && data ? withInfo(data) : undefined;
  if (record) {
    // The slice merges, and a new consultation must not inherit the rating or the doctor of the one before.
    const isAnother = consultationInfo.lastConsultationInfo?.consultation_id !== record.consultation_id;
    if (isAnother) store.dispatch(updateLastConsultation(null));
    store.dispatch(updateLastConsultation(record));
  }

  const isOwnEnd = record && inHand?.id === record.consultation_id && !isLive(record.status);
  // An open flow knows more than this answer, which may be older than the screen that shows.
  if (inHand && isFlowOpen() && !isOwnEnd) return;
  if (!record && inHand?.id && !isRefusal(code)) onUnanswered?.();

  if (record && isLive(record.status) && !isGivenUp(record.consultation_id)) {
    const hasJustEnded = before?.id === record.consultation_id && inHand?.id !== before.id;
    return hasJustEnded || isRoomOpen(record.consultation_id) ? undefined : reopen(record, storedRequest);
  }
  const unsent = storedRequest && unsentQuestion(storedRequest, record);
  if (unsent) await Next(unsent, 'checkPopup 215', true);
  if (!record) return;
  // It ended while the app was not running.
  if (!unsent && storedRequest?.id && storedRequest === inHand) {
    store.dispatch(clearConsultation());
    if (isOwnEnd) tellOfVainWait(storedRequest, record, Next);
  }
  // Left behind, it would keep the messages of every other chat from opening.
  if (record.status === 'closed') keyValue.remove('inProgressChat');

  // A booked follow-up keeps its turn until it has taken place.
  if (record.status !== 'closed' || storage.getNumber(HANDLED) === record.consultation_id) return;
  // A doctor's last words are often the dose. Who has read them leaves the chat, and is asked then.
  if (isChat(record.medium) && isRoomOpen(record.consultation_id)) return;
  storage.set(HANDLED, record.consultation_id);
  await closedFunction(record, store.dispatch);
}

/** A question that no doctor has heard of outlives the consultation that was made for it, too. */
function unsentQuestion(request: ConsultationRequest, last?: Consultation): ConsultationRequest | undefined {
  if (!request.screen) return undefined;
  if (!request.id) return request;
  const hasLapsed = last?.consultation_id === request.id && !last.location?.name && !request.donePreQ;
  if (!hasLapsed) return undefined;
  return { ...withoutConsultation(request), screen: consultationScreen.inConsultationForm };
}

function reopen(record: Consultation, storedRequest?: ConsultationRequest | null): Promise<void> {
  const typed = storedRequest && !storedRequest.id && newQuestionOf(storedRequest, record);
  if (record.status !== 'pre_question') {
    if (typed) Constants.store?.dispatch(keepQuestion(typed));
    return openConsultation(record);
  }
  const goesFirst = typed || storedRequest?.id === record.consultation_id;
  return storedRequest && goesFirst
    ? Next(storedRequest, 'checkPopup 215', true)
    : openConsultation(record, true);
}

export function openConsultation(record: Consultation, restore = false): Promise<void> {
  return Next(convertResponseToConsultation(record), 'QVConsultationFlowHelper 839', restore);
}

/** Shows the one popup that fits how a consultation ended, if any. */
async function closedFunction(record: Consultation, dispatch: AppDispatch): Promise<void> {
  const {
    consultation_id: consultationId,
    location: doctor,
    doctorConference: conference,
    date_added,
  } = record;
  if (!doctor || Object.keys(doctor).length === 0) return;
  const name = doctor.name ?? '';
  const country = doctor.country?.name ?? '';

  if (closeStatusOf(conference) === 'callDuration') {
    await showRecallPopUp({
      consultationId,
      question: record.serviceQuestion?.question_body ?? '',
      dispatch,
      doctorInfo: { name, image: doctor.avatar ?? '', country },
      duration: conference?.duration,
      dateAdded: date_added,
      info: record.info,
    });
  } else if (conference?.status === 'failed' && closeStatusOf(conference) === 'memberUnreachable') {
    await showReasonsView({ consultationId, mode: 'no_response' });
  } else if (
    !record.memberServiceRating &&
    !unheldFate(record) &&
    !neverBegan(record) &&
    daysSince(date_added) < RATED_WITHIN_DAYS
  ) {
    showRatingView({
      consultationData: record,
      medium: record.medium,
      consultationId,
      info: record.info,
      doctorInfo: { name, image: doctor.image ?? '', country },
      duration: conference?.duration ?? 0,
      note: record.scheduled_to ?? date_added,
      goBack: true,
    });
  }
}

/** Not a number without a readable moment. */
function daysSince(moment: Moment | undefined): number {
  return dayjs().diff(localMoment(moment), 'day');
}
