import { Constants } from '#/core/settings/constants';
import { confirmedQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { showToast } from '#/ui/overlays/toast';

/** Who has sent a question and is yet to pay, at a bank or tomorrow, may go home: it waits for that, and they hear so. */
export function tellItWaits(): boolean {
  const state = Constants.store?.getState();
  const member = state?.loggedUser;
  const waits = Boolean(member && !member.canAccessService && confirmedQuestion(state));
  if (waits) showToast(t('questionWaitsHere'));
  return waits;
}
