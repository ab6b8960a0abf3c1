import { slice } from './slice';
import type { FreeRecord } from './types';

/** The request of the consultation in progress. */
export const consultation = slice('consultation', null as FreeRecord | null, {
  postConsultation: (_, request: FreeRecord) => ({ ...request }),
  updateConsultationDoctor: (state, fields: FreeRecord) => ({ ...state, ...fields }),
  clearConsultation: () => null,
});

export const { postConsultation, updateConsultationDoctor, clearConsultation } = consultation.actions;
