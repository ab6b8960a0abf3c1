import { Constants } from '#/core/constants';
import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session';

/** The sign-in first leaves its own screens. */
const AFTER_SIGN_IN = 1500;

/**
 * Opens a screen of the member's own data. A guest signs in first. The parameters are asked for when the
 * screen opens, since only then the member is known.
 */
export function openForMember(name: string, params?: () => object | undefined): void {
  const open = () => navigate(name, params?.());
  if (Constants.store?.getState().loggedUser) {
    open();
    return;
  }
  Constants.postLoginAction = () => {
    setTimeout(open, AFTER_SIGN_IN);
  };
  openAuthFlow();
}
