import { cancelConference } from '#/core/endpoints';
import { events } from '#/core/events';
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

let cancelled: Id;

export const isBeingCancelled = (consultationId: Id): boolean => isSameId(cancelled, consultationId);

/** Gives up a consultation that waits for a doctor. At any answer but 200 it goes on. */
export async function cancelWait(consultation_id: number | undefined) {
  cancelled = consultation_id;
  const response = await cancelConference({ consultation_id });
  cancelled = undefined;
  if (response.code === 200) closeIfCurrent(consultation_id);
  return response;
}
