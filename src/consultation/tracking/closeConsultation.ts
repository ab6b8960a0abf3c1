import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { cancelConference } from '#/core/endpoints';
import { events } from '#/core/events';
import { hasAnswered } from '#/core/service/responses';
import { Constants } from '#/core/settings/constants';
import { clearConsultation } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';

type Id = number | string | undefined;

let begun = 0;
let newest = 0;

/** Answers may overtake each other, and none that was asked for before an end is true after it. */
export const readings = {
  /** Returns what tells, once, whether the answer that has come is the newest so far. */
  begin(): () => boolean {
    begun += 1;
    const turn = begun;
    return () => {
      if (turn <= newest) return false;
      newest = turn;
      return true;
    };
  },
  outdate(): void {
    newest = begun;
  },
};

/** Ends the flow of the consultation in hand. The shell then looks at what it leaves to ask. */
export function closeConsultation(): void {
  readings.outdate();
  const id = Constants.store?.getState().consultation?.id;
  Constants.store?.dispatch(clearConsultation());
  events.emit('consultationClosed', id);
}

/** For an answer that took its time: a request that the member has begun meanwhile stays. True when it closed. */
export function closeIfCurrent(consultationId: Id): boolean {
  const request = Constants.store?.getState().consultation;
  const isCurrent = !request || isSameId(request.id, consultationId);
  if (isCurrent) closeConsultation();
  return isCurrent;
}

/** The one that the member is cancelling here, or has cancelled without an answer: then only its end tells. */
let cancelled: Id;
let isCancelling = false;

export const wasCancelledHere = (consultationId: Id): boolean => isSameId(cancelled, consultationId);
export const isBeingCancelled = (consultationId: Id): boolean =>
  isCancelling && wasCancelledHere(consultationId);

/** Gives up a consultation that waits for a doctor. At any answer but 200 it goes on. */
export async function cancelWait(consultation_id: number | undefined, cancel = cancelConference) {
  cancelled = consultation_id;
  isCancelling = true;
  // Whoever gives it up isn't asked whether to go on with it, though the answer be lost.
  if (consultation_id) hideBanner(consultation_id, 'Call Completion');
  const response = await cancel({ consultation_id });
  isCancelling = false;
  if (hasAnswered(response)) cancelled = undefined;
  if (response.code === 200) closeIfCurrent(consultation_id);
  return response;
}
