import { Constants } from '#/core/constants';
import { openAuthFlow } from '#/core/session';
import type { Member } from '#/core/store/types';

/** The sign-in goes back past its own screens first, and would take a new one with it. */
const AFTER_SIGN_IN = 2500;

export function currentMember(): Member | null {
  return Constants.store?.getState().loggedUser ?? null;
}

/** Sends a guest to sign in, and goes on after that. A later call replaces what was to follow. */
export function signInFirst(goOn: () => void): void {
  Constants.postLoginAction = () => {
    setTimeout(goOn, AFTER_SIGN_IN);
  };
  openAuthFlow();
}
