import type { Consultation } from '#/core/records/consultations';
import type { ServiceMediums } from '#/core/records/service';
import { slice } from './slice';

export type UnsentMessage = {
  /** By which the chat's history knows it. */
  msgId: string;
  msg: string;
  /** In milliseconds. */
  date: number;
  /** "tried": it may have arrived. "failed": the member has to send it again. */
  state: 'new' | 'tried' | 'failed';
  /** For a chat on the hosted service, which can also be reached while the chat is closed. */
  isHosted?: boolean;
};

/** What the member wrote in a chat and its server doesn't have: in the field, and sent. The oldest first. */
type Unsent = { typed?: string; messages?: UnsentMessage[] };

type ConsultationInfo = {
  /** An empty record counts as none. */
  lastConsultationInfo: Partial<Consultation> | null;
  serviceMediums: ServiceMediums;
  /** By chat. */
  unsentTexts?: Record<string, Unsent>;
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
    updateUnsent: (state, { chat, ...fields }: Unsent & { chat: string }) => {
      const { [chat]: former, ...others } = state.unsentTexts ?? {};
      const unsent = { ...former, ...fields };
      const isEmpty = !unsent.typed && !unsent.messages?.length;
      return { ...state, unsentTexts: isEmpty ? others : { ...others, [chat]: unsent } };
    },
    removeUnsentTexts: ({ unsentTexts, ...state }) => state,
  },
);

export const { updateLastConsultation, updateServiceMediums, updateUnsent, removeUnsentTexts } =
  consultationInfo.actions;
