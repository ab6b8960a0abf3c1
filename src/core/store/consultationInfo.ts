import type { Consultation } from '#/core/records/consultations';
import type { ServiceMediums } from '#/core/records/service';
import { slice } from './slice';

type ConsultationInfo = {
  /** An empty record counts as none. */
  lastConsultationInfo: Partial<Consultation> | null;
  /** The next follow-up, as the servers have told it last, with its doctor as `location`. */
  booked: Consultation | null;
  serviceMediums: ServiceMediums;
};

export const consultationInfo = slice(
  'consultationInfo',
  {
    lastConsultationInfo: null,
    booked: null,
    serviceMediums: { gsm: 1, chat: 0 },
  } as ConsultationInfo,
  {
    updateLastConsultation: (state, fields: Partial<Consultation> | null) => ({
      ...state,
      lastConsultationInfo: fields ? { ...state.lastConsultationInfo, ...fields } : {},
    }),
    noteBooked: (state, booked: Consultation | null) => ({ ...state, booked }),
    updateServiceMediums: (state, mediums: Partial<ServiceMediums>) => ({
      ...state,
      serviceMediums: { ...state.serviceMediums, ...mediums },
    }),
  },
);

export const { noteBooked, updateLastConsultation, updateServiceMediums } = consultationInfo.actions;
