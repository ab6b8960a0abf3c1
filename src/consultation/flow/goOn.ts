import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';

/** `Next`, as it hands itself to the sheets, sign-ins and channels that it waits for: they can't import it. */
export type GoOn = (request: ConsultationRequest, restoreStack?: boolean) => Promise<void>;

/** The request with its next `screen`, with why it `failed`, or with the `onGoingConsultation` that replaces it. */
export type StageAnswer = ConsultationRequest | 'noAction';

/** One pass over a copy of the request. A gate may add to that copy; the first one that answers decides. */
export type Pass = {
  request: ConsultationRequest;
  member: Member | null;
  next: GoOn;
  /** The member has not left the step that asks. */
  isWanted?: () => boolean;
};

export type Verdict = StageAnswer | undefined;
