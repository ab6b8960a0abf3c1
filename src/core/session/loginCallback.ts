import { trackEvent } from '#/core/analytics';
import { ActivateReferralCode, thankAnswer } from '#/core/endpoints';
import { navigationReset, type TabRoute } from '#/core/navigation';
import type { PlainRouteName, TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { keyValue } from '#/platform/storage/keyValue';

/** Goes on with what was waiting for the login. */
export function loginCallback(): void {
  if (isPregnancyApp()) submitReferralCode();
  Constants.partnerCampaign = Constants.adjustData.campaign ?? '';
  const step = Constants.postLoginAction;
  Constants.postLoginAction = null;
  step?.();
  reopenPendingScreen();
}

async function submitReferralCode(): Promise<void> {
  const code = await keyValue.get('referral_code');
  if (!code) return;
  trackEvent('Referral Code Submitted', { referral_code: code });
  keyValue.remove('referral_code');
  ActivateReferralCode({ referral_code: code });
}

/** Opens the screen whose guest was sent to sign in. At most one is served by a login. */
function reopenPendingScreen(): void {
  const { pendingThanksQuestion, pendingLoginView, profilePendingView } = Constants;
  const tab = shownTab();
  const path = profilePendingView?.split('/').map((name) => ({ name: name as PlainRouteName })) ?? [];

  if (tab === 'QVMenuTab' && profilePendingView) {
    reopen(tab, [{ name: 'QVProfileVC' }, ...path]);
  } else if (pendingThanksQuestion) {
    const { answerId, questionId } = pendingThanksQuestion;
    thankAnswer({ answer_id: answerId });
    Constants.pendingThanksQuestion = null;
    reopen(tab, [{ name: 'QVNewQuestionDetails', params: { questionId, loginRedirect: true } }, ...path]);
  } else if (pendingLoginView) {
    Constants.pendingLoginView = null;
    reopen(tab, [{ name: pendingLoginView }, ...path]);
  }
}

function reopen(tab: TabRoute | undefined, routes: TargetRoute[]): void {
  Constants.profilePendingView = null;
  navigationReset(tab ?? 'CallDoctorTab', { index: routes.length - 1, routes });
}

/** The tab on show under the screens of the root stack. */
function shownTab(): TabRoute | undefined {
  const home = Constants.navigator?.getRootState()?.routes.find(({ name }) => name === 'HomePage');
  const tabs = home?.state;
  return tabs?.routes[tabs.index ?? 0]?.name as TabRoute | undefined;
}
