import { Next } from '#/consultation/shared/Next';
import type { ConsultationRequest } from '#/core/records/consultations';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors, keptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { goHome } from '../shared/goHome';
import { openAfterPlan } from '../shared/wayToPlan';
import type { Verdict } from './checkPurchase';

/**
 * What the member was about to do when they needed a plan: its text, and how to go on with it. It waits in the store,
 * since a plan can be paid for tomorrow.
 */
export function whatWaits(): { text?: string; goOn: () => void } | undefined {
  const state = Constants.store?.getState();
  if (!state) return undefined;
  const { flow, consultation } = state;
  if (flow.afterPlan) return { goOn: openAfterPlan };
  const text = consultation?.questionBody || keptQuestion(state)?.preQuestionBody;
  if (!consultation || !text || isWithDoctors(consultation)) return undefined;
  return { text, goOn: () => resumeConsultation(consultation, undefined) };
}

/** The flow judges by the stored member, so that is read first. A plan without the asked medium gives its own. */
export async function resumeConsultation(
  request: ConsultationRequest,
  mediumOptions: Verdict['mediumOptions'],
): Promise<void> {
  const options = request.medium && request.questionBody ? mediumOptions : undefined;
  if (options?.length === 0) return sayMediumNotAllowed();
  const isSameMember = rememberMember();
  const response = await readMember();
  // The form shows meanwhile, where the member may have given the question up or sent it.
  const inHand = Constants.store?.getState().consultation;
  if (!isSameMember() || !inHand || inHand.id !== request.id) return;
  if (response.code !== 200) showAllResponseMessage(response);
  await Next({ ...request, ...(options && { medium: options[0]?.name }) });
}

function sayMediumNotAllowed(): void {
  const action = (close: () => void) => {
    goHome();
    close();
  };
  QVAlert.show({
    title: t('mediumNotAllowedTitle'),
    body: t('mediumNotAllowedSubTitle'),
    buttons: [{ label: t('OK'), action }],
  });
}
