import { StackActions } from '@react-navigation/native';
import type { SignInNavigation } from '#/account/types';
import { getPreStackPage } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { LoginUser } from '#/core/records/signIn';
import { loginCallback } from '#/core/session/loginCallback';
import { loginAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isMemberKept } from '#/core/store/persistence';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** Whoever was called away while they signed up is asked again: a doctor needs both. */
export const hasToldProfile = ({
  date_of_birth,
  gender,
}: Pick<LoginUser, 'date_of_birth' | 'gender'>): boolean => Boolean(date_of_birth && gender);

/**
 * Signs the member in, and goes back to the screen from which the sign-in was opened. What waited for the member
 * goes on only then: a screen that it opened earlier would be closed with those of the sign-in.
 */
export function finishSignIn(navigation: SignInNavigation, member: Member, closeAfter = 0): void {
  if (!Constants.store) return;
  Constants.isLeavingSignIn = true;
  loginAction(Constants.store.dispatch, member);
  // Else the doctor whom they ask now waits in a chat that they can't find any more.
  isMemberKept().then((isKept) => isKept || QVAlert.show({ body: t('signInNotKept') }));
  setTimeout(() => {
    closeSignIn(navigation);
    Constants.isLeavingSignIn = false;
    loginCallback();
  }, closeAfter);
}

/** The same for whoever may have an account that was left half made: they say first who they are. */
export function signInOrAsk(navigation: SignInNavigation, member: Member, closeAfter?: number): void {
  const { userId = '', msisdn, phone = '', myPhr } = member;
  if (hasToldProfile(member)) finishSignIn(navigation, member, closeAfter);
  else navigation.navigate('QVCompleteProfile', { userId, msisdn: msisdn ?? phone, phrId: myPhr?.phr_id });
}

function closeSignIn(navigation: SignInNavigation): void {
  try {
    const count = getPreStackPage(navigation, 'QVAuthLandingPage');
    if (count > 0) navigation.dispatch(StackActions.pop(count));
  } catch {
    // Whoever left in the meantime is where they wanted to be.
  }
}
