import type { TargetRoute } from '#/core/routes';
import { slice } from './slice';
import type { AskParams } from './types';

type Flow = {
  /** How the form was opened whose question waits for a purchase. */
  freeQuestionFlow: AskParams | null;
  /** The screen that a member without a plan was on the way to. */
  afterPlan?: TargetRoute;
};

/** Steps that were interrupted and can be taken up again. */
export const flow = slice('flow', { freeQuestionFlow: null } as Flow, {
  changeQuestionFlow: (state, question: AskParams) => ({
    ...state,
    freeQuestionFlow: { ...question },
  }),
  removeQuestionFlow: (state) => ({ ...state, freeQuestionFlow: null }),
  keepForPlan: (state, afterPlan: TargetRoute) => ({ ...state, afterPlan }),
  removeAfterPlan: ({ afterPlan, ...state }) => state,
});

export const {
  changeQuestionFlow,
  removeQuestionFlow,
  keepForPlan,
  removeAfterPlan,
} = flow.actions;
