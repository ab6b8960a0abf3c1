import { isHalfFilled, stackRoutes } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { guarded } from '#/core/utils/guarded';
import { askFirst } from '#/ui/overlays/askFirst';

/** For what needs a home screen that has taken the new member in. */
export const AFTER_SIGN_IN = 2500;

/** Sends a guest to sign in, and goes on after that. A later call replaces what was to follow. */
export function signInFirst(goOn: () => void, wait = 0): void {
  const signIn = () => {
    Constants.postLoginAction = () => {
      setTimeout(() => guarded(goOn), wait);
    };
    openAuthFlow();
  };
  // One that is open begins again, and an account may be half made there.
  const isOpen = stackRoutes().some(({ name }) => name === 'QVAuthLandingPage');
  if (isOpen && isHalfFilled()) askFirst({ title: t('confirmBackMsg') }, signIn);
  else signIn();
}
