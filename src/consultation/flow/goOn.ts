import type { ConsultationRequest } from '#/core/records/consultations';

/** `Next`, as it hands itself to the sheets, sign-ins and channels that it waits for: they can't import it. */
export type GoOn = (request: ConsultationRequest) => Promise<void>;
