import type { TargetRoute } from '#/core/routes';
import type { RootState } from './reducer';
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

/** Whether a free question is to go out once there is a plan. */
export const questionAwaitsPlan = ({ flow: { afterPlan } }: RootState): boolean =>
  afterPlan?.name === 'QVAskFreeQuestion';
