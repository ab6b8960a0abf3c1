import type { ConsultationRequest } from '#/core/records/consultations';
import { slice } from './slice';

/** Whether a doctor is waited for, or is there. Before that it is a question in the making. */
export const isWithDoctors = (
  request: ConsultationRequest | null,
): request is ConsultationRequest & { id: number } => Boolean(request?.id && request.reached === 'sent');

/** The request of the consultation in progress. */
export const consultation = slice('consultation', null as ConsultationRequest | null, {
  postConsultation: (_, request: ConsultationRequest) => ({ ...request }),
  updateConsultationDoctor: (state, fields: ConsultationRequest) => ({ ...state, ...fields }),
  clearConsultation: () => null,
  /** It is being changed, and goes out only when the member has confirmed it again. */
  reopenQuestion: (state) =>
    isWithDoctors(state) || !state?.questionBody ? state : { ...state, questionBody: undefined },
  /** For who backs out of a question. A consultation that is with the doctors goes on. */
  dropQuestion: (state) => (isWithDoctors(state) ? state : null),
});

export const { postConsultation, updateConsultationDoctor, clearConsultation, reopenQuestion, dropQuestion } =
  consultation.actions;
