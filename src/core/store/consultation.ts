import type { ConsultationRequest } from '#/core/records/consultations';
import { slice } from './slice';

/** The request of the consultation in progress. */
export const consultation = slice('consultation', null as ConsultationRequest | null, {
  postConsultation: (_, request: ConsultationRequest) => ({ ...request }),
  updateConsultationDoctor: (state, fields: ConsultationRequest) => ({ ...state, ...fields }),
  clearConsultation: () => null,
});

export const { postConsultation, updateConsultationDoctor, clearConsultation } = consultation.actions;
