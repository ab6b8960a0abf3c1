import type { FreeRecord } from '#/core/records/values';
import { slice } from './slice';

/** The request of the consultation in progress. */
export const consultation = slice('consultation', null as FreeRecord | null, {
  postConsultation: (_, request: FreeRecord) => ({ ...request }),
  updateConsultationDoctor: (state, fields: FreeRecord) => ({ ...state, ...fields }),
  clearConsultation: () => null,
});

export const { postConsultation, updateConsultationDoctor, clearConsultation } = consultation.actions;
