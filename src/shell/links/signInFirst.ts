import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { guarded } from '#/core/utils/guarded';

/** For what needs a home screen that has taken the new member in. */
export const AFTER_SIGN_IN = 2500;

/** Sends a guest to sign in, and goes on after that. A later call replaces what was to follow. */
export function signInFirst(goOn: () => void, wait = 0): void {
  Constants.postLoginAction = () => {
    setTimeout(() => guarded(goOn), wait);
  };
  openAuthFlow();
}
