import type { TargetRoute } from '#/core/routes';
import { slice } from './slice';

type Flow = {
  /** The screen that a member without a plan was on the way to. */
  afterPlan?: TargetRoute;
};

/** A step that was interrupted and can be taken up again. */
export const flow = slice('flow', {} as Flow, {
  keepForPlan: (_, afterPlan: TargetRoute) => ({ afterPlan }),
  removeAfterPlan: () => ({}),
});

export const { keepForPlan, removeAfterPlan } = flow.actions;
