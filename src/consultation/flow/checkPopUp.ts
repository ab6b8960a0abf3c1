import dayjs from 'dayjs';

import { putBack } from '#/consultation/pre_questions/putBack';
import {
  closeStatusOf,
  isCallCompleted,
  isTooShort,
  neverBegan,
  patientIdOf,
  questionOf,
  stageOf,
  unheldFate,
  wasMissed,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { showRatingView, showReasonsView, showRecallPopUp } from '#/consultation/shared/popups';
import { isAskedAnew } from '#/consultation/shared/running';
import { whenFree } from '#/consultation/shared/whenFree';
import { showLastWords } from '#/consultation/tracking/lastWords';
import { truth } from '#/consultation/tracking/look';
import { consultationInfo, getLatestConsultation } from '#/core/endpoints';
import { type Consultation, heldAt } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { begunHere } from '#/core/session/begunHere';
import { hasLeftFamily } from '#/core/session/family';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { keptIn, removeKeptQuestion, updateLastConsultation } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';
import { lastIds } from '#/platform/storage/lastIds';
import { DOCTOR_QUESTION } from './guestsQuestion';

const PARTS =
  'doctorConference,serviceQuestion,info,memberServiceRating,pusherConnection,location,recommendationInfo,offlineChatService';
/** Holds the id of the last consultation that has had its turn to ask something. */
const HANDLED = 'consultationPopUp';
/** And the last ones of everybody who uses this phone. */
const allHandled = lastIds('consultationsAsked');
const RATED_WITHIN_DAYS = 60;

/** Looks at the member's last consultation and at the one that has just closed, and asks what they leave to ask. */
export async function checkPopUp(closedId?: number): Promise<void> {
  const { store } = Constants;
  if (!store?.getState().loggedUser) return;
  const isSameMember = rememberMember();
  const { code, data } = await getLatestConsultation({ expand: PARTS });
  if (code !== 200 || !data) return;

  const record = withInfo(data);
  // After a new sign-in one may still wait for its doctor that this phone has yet to take up.
  if (stageOf(record) === 'over' && !store.getState().consultation) putBack();
  // The slice merges, and a new consultation must not inherit the rating or the doctor of the one before.
  const { lastConsultationInfo } = store.getState().consultationInfo;
  const isAnother = lastConsultationInfo?.consultation_id !== record.consultation_id;
  if (isAnother) store.dispatch(updateLastConsultation(null));
  store.dispatch(updateLastConsultation(record));
  // Another phone has asked it anew, and this one would bring it to a second doctor.
  const kept = keptIn(store.getState(), DOCTOR_QUESTION);
  if (isCallCompleted(record) && localMoment(heldAt(record)).isAfter(kept?.writtenAt))
    store.dispatch(removeKeptQuestion(questionOf(record)));

  const isOlder = closedId && !isSameId(closedId, record.consultation_id);
  const older = isOlder ? (await consultationInfo({ id: closedId, expand: PARTS })).data : undefined;
  for (const one of older ? [withInfo(older), record] : [record]) {
    const isVain = wasMissed(one) || isTooShort(one);
    const isDue = () => isSameMember() && !wasHandled(one.consultation_id) && !(isVain && isAskedAnew(one));
    // A booked follow-up keeps its turn until it has taken place, and any other until the app has heard of its end.
    const isFollowed = isSameId(store.getState().consultation?.id, one.consultation_id);
    if (stageOf(one) !== 'over' || isFollowed) continue;
    const wasFollowed = isSameId(truth.get().latest?.consultation_id, one.consultation_id);
    const isNewHere = begunHere.has(one.consultation_id) && !wasHandled(one.consultation_id);
    // The app may have slept through all of it, as with a booked chat.
    if (isVain && isNewHere && !wasFollowed) await showLastWords(one);
    if (!(await whenFree(isDue))) continue;
    askNothingOf(one.consultation_id);
    askAbout(one);
  }
}

const wasHandled = (consultationId: number): boolean =>
  storage.getNumber(HANDLED) === consultationId || allHandled.has(consultationId);

/** It has had its turn. */
export function askNothingOf(consultationId: number): void {
  storage.set(HANDLED, consultationId);
  allHandled.add(consultationId);
}

/** Shows the one popup that fits how a consultation ended, if any. */
function askAbout(record: Consultation): void {
  const { location: doctor, doctorConference: conference } = record;
  // On the account's other phones nobody has talked to this doctor, or missed him.
  if (!begunHere.has(record.consultation_id) || hasLeftFamily(patientIdOf(record))) return;
  if (!doctor || Object.keys(doctor).length === 0) return;

  if (conference?.status === 'failed' && wasMissed(record)) showReasonsView(record);
  else if (closeStatusOf(conference) === 'callDuration') showRecallPopUp(record);
  else if (
    !record.memberServiceRating &&
    !unheldFate(record) &&
    !neverBegan(record) &&
    daysSince(heldAt(record)) < RATED_WITHIN_DAYS
  ) {
    showRatingView({ consultation: record });
  }
}

/** Not a number without a readable moment. */
function daysSince(moment: Moment | undefined): number {
  return dayjs().diff(localMoment(moment), 'day');
}
