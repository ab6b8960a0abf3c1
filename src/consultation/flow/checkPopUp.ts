import dayjs from 'dayjs';

import {
  closeStatusOf,
  neverBegan,
  stageOf,
  unheldFate,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { showRatingView, showReasonsView, showRecallPopUp } from '#/consultation/shared/popups';
import { whenFree } from '#/consultation/shared/whenFree';
import { consultationInfo, getLatestConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateLastConsultation } from '#/core/store/actions';
import { localMoment } from '#/core/time/moments';
import { isSameId } from '#/core/utils/ids';
import { storage } from '#/platform/storage/fastStore';
import { lastIds } from '#/platform/storage/lastIds';

const PARTS =
  'doctorConference,serviceQuestion,info,memberServiceRating,pusherConnection,location,recommendationInfo';
/** Holds the id of the last consultation that has had its turn to ask something. */
const HANDLED = 'consultationPopUp';
/** And the last ones of everybody who uses this phone. */
const allHandled = lastIds('consultationsAsked');
const RATED_WITHIN_DAYS = 60;
const UNTIL_DRAWN = 100;

/** Looks at the member's last consultation and at the one that has just closed, and asks what they leave to ask. */
export async function checkPopUp(closedId?: number): Promise<void> {
  const { store } = Constants;
  if (!store?.getState().loggedUser) return;
  const isSameMember = rememberMember();
  const { code, data } = await getLatestConsultation({ expand: PARTS });
  if (code !== 200 || !data) return;

  const record = withInfo(data);
  // The slice merges, and a new consultation must not inherit the rating or the doctor of the one before.
  const { lastConsultationInfo } = store.getState().consultationInfo;
  const isAnother = lastConsultationInfo?.consultation_id !== record.consultation_id;
  if (isAnother) store.dispatch(updateLastConsultation(null));
  store.dispatch(updateLastConsultation(record));

  const isOlder = closedId && !isSameId(closedId, record.consultation_id);
  const older = isOlder ? (await consultationInfo({ id: closedId, expand: PARTS })).data : undefined;
  for (const one of older ? [withInfo(older), record] : [record]) {
    const isDue = () => isSameMember() && !wasHandled(one.consultation_id);
    // A booked follow-up keeps its turn until it has taken place.
    if (stageOf(one) !== 'over' || !(await whenFree(isDue))) continue;
    askNothingOf(one.consultation_id);
    askAbout(one);
    // Once it is drawn, it holds up the next.
    await new Promise((resolve) => setTimeout(resolve, UNTIL_DRAWN));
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
  const { location: doctor, doctorConference: conference, date_added } = record;
  if (!doctor || Object.keys(doctor).length === 0) return;

  if (closeStatusOf(conference) === 'callDuration') showRecallPopUp(record);
  else if (conference?.status === 'failed' && closeStatusOf(conference) === 'memberUnreachable') {
    showReasonsView(record);
  } else if (
    !record.memberServiceRating &&
    !unheldFate(record) &&
    !neverBegan(record) &&
    daysSince(date_added) < RATED_WITHIN_DAYS
  ) {
    showRatingView({ consultation: record });
  }
}

/** Not a number without a readable moment. */
function daysSince(moment: Moment | undefined): number {
  return dayjs().diff(localMoment(moment), 'day');
}
