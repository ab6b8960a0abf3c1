import type { Consultation } from '#/core/records/consultations';

/** What each step of a lab visit hands to the next. */
export type LabVisitParams = {
  /** Goes on to the checkout. The last step calls it. */
  continueProcess?: () => void;
  consultation_id?: number;
  consultationInfo?: Consultation;
};
