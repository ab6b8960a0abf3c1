import { consultationStage } from '#/consultation/flow/consultationStage';
import {
  asLeft,
  closeQuestion,
  consultationScreen,
  isAsking,
  isFlowScreen,
  restoredStack,
  type Step,
} from '#/consultation/flow/steps';
import { goBack, navigate, rememberTop, stackRoutes } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors, postConsultation } from '#/core/store/actions';

/** Steps whose last screen closes when the flow goes on, so that Back does not lead to it. */
const passedSteps: (string | undefined)[] = [consultationScreen.inVerify, consultationScreen.inSubscription];

/**
 * Moves a consultation one step on: opens that step's screen with the request, and stores it. With `restoreStack` the
 * screens that lead to the step are opened too.
 */
export async function Next(request: ConsultationRequest, restoreStack = false): Promise<void> {
  const { store } = Constants;
  if (!store) return;
  const { loggedUser: member, consultation } = store.getState();

  // A sign-in or a payment closes its screen by itself. Who leaves a step of the flow doesn't want the next one.
  const step = isAsking() ? rememberTop() : undefined;
  const asked = restoreStack ? asLeft(request) : request;
  const answer = await consultationStage(asked, member, Next, step?.isOpen);
  if (member && idOf(member) !== idOf(store.getState().loggedUser)) return;
  if (step && !step.isOnTop()) {
    if (answer !== 'noAction' && isWithDoctors(answer)) store.dispatch(postConsultation(answer));
    return;
  }

  if (answer === 'noAction') return;
  if (answer.onGoingConsultation) return Next(answer.onGoingConsultation, restoreStack);
  if (answer.failed) return;

  const due = answer.screen as Step;
  const screens = restoreStack ? restoredStack(request.screen, due) : [due];
  store.dispatch(postConsultation(answer));
  if (!restoreStack && passedSteps.includes(consultation?.screen)) closePassedStep();
  for (const screen of screens) open(screen, answer);
  if (isWithDoctors(answer)) closeQuestion();
}

/** The member may have left it already, for the form or the tabs. */
function closePassedStep(): void {
  const [, ...aboveTabs] = stackRoutes();
  const top = aboveTabs.at(-1);
  if (top && !isFlowScreen(top.name)) goBack();
}

const idOf = (member: Member | null) => member && String(member.userId ?? member.member_id);

/** Every step takes the request for its parameters, whether it reads them or the slice. */
const open = navigate as (screen: Step, request: ConsultationRequest) => void;
