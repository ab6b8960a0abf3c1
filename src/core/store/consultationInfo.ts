import type { Consultation } from '#/core/records/consultations';
import type { ServiceMediums } from '#/core/records/service';
import type { FreeRecord } from '#/core/records/values';
import { slice } from './slice';

/** What the member wrote in a chat and its server doesn't have: in the field, and in messages that failed. */
export type UnsentText = { typed?: string; failed?: string };

type ConsultationInfo = {
  /** An empty record counts as none. */
  lastConsultationInfo: Partial<Consultation> | null;
  waitingConsultationInfo: FreeRecord | null;
  serviceMediums: ServiceMediums;
  /** By chat. */
  unsentTexts?: Record<string, UnsentText>;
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
    updateUnsentText: (state, { chat, ...fields }: UnsentText & { chat: string }) => {
      const { [chat]: former, ...others } = state.unsentTexts ?? {};
      const text = { ...former, ...fields };
      return { ...state, unsentTexts: text.typed || text.failed ? { ...others, [chat]: text } : others };
    },
    removeUnsentTexts: ({ unsentTexts, ...state }) => state,
  },
);

export const {
  updateLastConsultation,
  updateWaitingConsultation,
  updateServiceMediums,
  updateUnsentText,
  removeUnsentTexts,
} = consultationInfo.actions;
