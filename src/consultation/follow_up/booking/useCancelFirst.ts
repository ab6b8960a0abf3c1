import { useRef } from 'react';

import { otherRunning, showRunning } from '#/consultation/flow/oneAtATime';
import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import type { BookedCall, Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { isSameId } from '#/core/utils/ids';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/**
 * An appointment is cancelled before the one that replaces it is booked, and only once however often that fails. Answers
 * whether the way is free. Nothing is given up for an hour that has been taken meanwhile.
 */
export function useCancelFirst(
  { status, consultation_id }: Consultation,
  replaces: BookedCall | undefined,
  isHourFree: () => Promise<boolean>,
): () => Promise<boolean> {
  const booked = status === 'scheduled' ? { consultation_id } : replaces;
  const isCancelled = useRef(false);
  return async () => {
    if (!booked || isCancelled.current) return true;
    const isSameMember = rememberMember();
    if (!(await isHourFree()) || !isSameMember()) return false;
    // While the form was open, the appointment may have begun.
    const running = otherRunning();
    if (running && isSameId(running.id, booked.consultation_id)) {
      showRunning(running, () => {
        isCancelled.current = true;
      });
      return false;
    }
    const response = await cancelBooked(booked);
    isCancelled.current = response?.code === 200;
    if (!isCancelled.current) showAllResponseMessage(response);
    return isCancelled.current;
  };
}

/** The consultation that is followed up: an appointment passes its own parent on. */
export const followedId = ({ status, parent_consultation_id, consultation_id }: Consultation) =>
  status === 'scheduled' ? parent_consultation_id : consultation_id;
