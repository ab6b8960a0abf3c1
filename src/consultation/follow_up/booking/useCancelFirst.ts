import { useRef } from 'react';

import { announceCancel } from '#/consultation/follow_up/announceCancel';
import { cancelConference } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/**
 * An appointment is cancelled before what replaces it is asked for, and only once however often that fails. Answers
 * whether the way is free.
 */
export function useCancelFirst({ status, consultation_id }: Consultation): () => Promise<boolean> {
  const isCancelled = useRef(false);
  return async () => {
    if (status !== 'scheduled' || isCancelled.current) return true;
    const response = await cancelConference({ consultation_id });
    isCancelled.current = response.code === 200;
    if (isCancelled.current) announceCancel();
    else showAllResponseMessage(response);
    return isCancelled.current;
  };
}

/** The consultation that is followed up: an appointment passes its own parent on. */
export const followedId = ({ status, parent_consultation_id, consultation_id }: Consultation) =>
  status === 'scheduled' ? parent_consultation_id : consultation_id;
