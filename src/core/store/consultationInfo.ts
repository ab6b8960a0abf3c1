import type { Consultation } from '#/core/records/consultations';
import type { ServiceMediums } from '#/core/records/service';
import { slice } from './slice';

type ConsultationInfo = {
  /** An empty record counts as none. */
  lastConsultationInfo: Partial<Consultation> | null;
  serviceMediums: ServiceMediums;
};

export const consultationInfo = slice(
  'consultationInfo',
  {
    lastConsultationInfo: null,
    serviceMediums: { gsm: 1, chat: 0 },
  } as ConsultationInfo,
  {
    updateLastConsultation: (state, fields: Partial<Consultation> | null) => ({
      ...state,
      lastConsultationInfo: fields ? { ...state.lastConsultationInfo, ...fields } : {},
    }),
    updateServiceMediums: (state, mediums: Partial<ServiceMediums>) => ({
      ...state,
      serviceMediums: { ...state.serviceMediums, ...mediums },
    }),
  },
);

export const { updateLastConsultation, updateServiceMediums } = consultationInfo.actions;
