import type { Consultation } from '#/core/records/consultations';
import type { ServiceMediums } from '#/core/records/service';
import type { FreeRecord } from '#/core/records/values';
import { slice } from './slice';

type ConsultationInfo = {
  /** An empty record counts as none. */
  lastConsultationInfo: Partial<Consultation> | null;
  waitingConsultationInfo: FreeRecord | null;
  serviceMediums: ServiceMediums;
};

export const consultationInfo = slice(
  'consultationInfo',
  {
    lastConsultationInfo: null,
    waitingConsultationInfo: null,
    serviceMediums: { gsm: 1, chat: 0 },
  } as ConsultationInfo,
  {
    updateLastConsultation: (state, fields: Partial<Consultation> | null) => ({
      ...state,
      lastConsultationInfo: fields ? { ...state.lastConsultationInfo, ...fields } : {},
    }),
    updateWaitingConsultation: (state, fields: FreeRecord) => ({
      ...state,
      waitingConsultationInfo: { ...state.waitingConsultationInfo, ...fields },
    }),
    updateServiceMediums: (state, mediums: Partial<ServiceMediums>) => ({
      ...state,
      serviceMediums: { ...state.serviceMediums, ...mediums },
    }),
  },
);

export const { updateLastConsultation, updateWaitingConsultation, updateServiceMediums } =
  consultationInfo.actions;
