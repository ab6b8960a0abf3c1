import type { FreeRecord } from '#/core/records/values';
import { slice } from './slice';
import type { FreeQuestionDraft } from './types';

type SentQuestion = { sent: { title: string }; known: unknown[] };

type Flow = {
  freeQuestionFlow: FreeQuestionDraft | null;
  subscribeCTAFLow: FreeRecord | null;
  /** What was written in the form of a free question and not sent. Unlike `freeQuestionFlow`, no purchase leads back to it. */
  unsentQuestion?: FreeQuestionDraft;
  /** That question as it went out, until it is answered for. */
  sentQuestion?: SentQuestion;
  /** Typed for a doctor while another consultation was running. The next form begins with it. */
  keptQuestion?: string;
};

/** Steps that were interrupted and can be taken up again. */
export const flow = slice('flow', { freeQuestionFlow: null, subscribeCTAFLow: null } as Flow, {
  changeQuestionFlow: (state, question: FreeQuestionDraft) => ({
    ...state,
    freeQuestionFlow: { ...question },
  }),
  removeQuestionFlow: (state) => ({ ...state, freeQuestionFlow: null }),
  changeSubscribeFlow: (state, fields: FreeRecord) => ({
    ...state,
    subscribeCTAFLow: { ...state.subscribeCTAFLow, ...fields },
  }),
  removeSubscribeFlow: (state) => ({ ...state, subscribeCTAFLow: null }),
  updateUnsentQuestion: (state, unsentQuestion: FreeQuestionDraft) => ({ ...state, unsentQuestion }),
  removeUnsentQuestion: ({ unsentQuestion, sentQuestion, ...state }) => state,
  keepSentQuestion: (state, sentQuestion: SentQuestion | undefined) => ({ ...state, sentQuestion }),
  keepQuestion: (state, keptQuestion: string) => ({ ...state, keptQuestion }),
  removeKeptQuestion: ({ keptQuestion, ...state }) => state,
});

export const {
  changeQuestionFlow,
  removeQuestionFlow,
  changeSubscribeFlow,
  removeSubscribeFlow,
  updateUnsentQuestion,
  removeUnsentQuestion,
  keepSentQuestion,
  keepQuestion,
  removeKeptQuestion,
} = flow.actions;
