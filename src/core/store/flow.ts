import type { FreeRecord } from '#/core/records/values';
import { slice } from './slice';
import type { AskParams } from './types';

type SentQuestion = { sent: { title: string }; known: unknown[] };

type Flow = {
  /** How the form was opened whose question waits for a purchase. */
  freeQuestionFlow: AskParams | null;
  subscribeCTAFLow: FreeRecord | null;
  /** A free question as it went out, until it is answered for. */
  sentQuestion?: SentQuestion;
};

/** Steps that were interrupted and can be taken up again. */
export const flow = slice('flow', { freeQuestionFlow: null, subscribeCTAFLow: null } as Flow, {
  changeQuestionFlow: (state, question: AskParams) => ({
    ...state,
    freeQuestionFlow: { ...question },
  }),
  removeQuestionFlow: (state) => ({ ...state, freeQuestionFlow: null }),
  changeSubscribeFlow: (state, fields: FreeRecord) => ({
    ...state,
    subscribeCTAFLow: { ...state.subscribeCTAFLow, ...fields },
  }),
  removeSubscribeFlow: (state) => ({ ...state, subscribeCTAFLow: null }),
  keepSentQuestion: (state, sentQuestion: SentQuestion | undefined) => ({ ...state, sentQuestion }),
});

export const {
  changeQuestionFlow,
  removeQuestionFlow,
  changeSubscribeFlow,
  removeSubscribeFlow,
  keepSentQuestion,
} = flow.actions;
