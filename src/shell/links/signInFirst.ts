import { stackRoutes } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { guarded } from '#/core/utils/guarded';
import { askHalfFilled, untilNobodyWrites } from '#/shell/navigation/askHalfFilled';

/** For what needs a home screen that has taken the new member in. */
export const AFTER_SIGN_IN = 2500;

/** Sends a guest to sign in, and goes on after that. A later call replaces what was to follow. */
export function signInFirst(goOn: () => void, wait = 0): void {
  const signIn = () => {
    Constants.postLoginAction = () => {
      setTimeout(() => untilNobodyWrites().then(() => guarded(goOn)), wait);
    };
    openAuthFlow();
  };
  // One that is open begins again, and an account may be half made there.
  const isOpen = stackRoutes().some(({ name }) => name === 'QVAuthLandingPage');
  if (isOpen) askHalfFilled(signIn);
  else signIn();
}
