import { StackActions } from '@react-navigation/native';
import type { SignInNavigation } from '#/account/types';
import { getPreStackPage } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { loginCallback } from '#/core/session/loginCallback';
import { loginAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';

/**
 * Signs the member in, and goes back to the screen from which the sign-in was opened. What waited for the member
 * goes on only then: a screen that it opened earlier would be closed with those of the sign-in.
 */
export function finishSignIn(navigation: SignInNavigation, member: Member, closeAfter = 0): void {
  if (!Constants.store) return;
  Constants.isLeavingSignIn = true;
  loginAction(Constants.store.dispatch, member);
  setTimeout(() => {
    closeSignIn(navigation);
    Constants.isLeavingSignIn = false;
    loginCallback();
  }, closeAfter);
}

function closeSignIn(navigation: SignInNavigation): void {
  try {
    const count = getPreStackPage(navigation, 'QVAuthLandingPage');
    if (count > 0) navigation.dispatch(StackActions.pop(count));
  } catch {
    // Whoever left in the meantime is where they wanted to be.
  }
}
