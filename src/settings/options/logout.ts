import { deactivateAccount } from '#/core/endpoints';
import { navigationReset, popToTop } from '#/core/navigation';
import { endSession } from '#/core/session/endSession';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { stateSaved } from '#/core/store/persistence';
import { restartApp } from '#/platform/language';
import { quietly } from '#/platform/quietly';
import { facebookSignOut } from '#/platform/signIn/facebookSignIn';
import { forgetLock } from '#/settings/shared/bioLock';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** The tabs are first drawn anew for the guest. */
const PREGNANCY_TAB_AFTER_MS = 1000;
/** Time for the phone to remove the tokens and entries. */
const RESTART_AFTER_MS = 200;

/** The logout that a member asks for. Unlike a forced one it tells the server, and lifts the biometric lock. */
export async function logout(): Promise<void> {
  endSession();
  quietly(facebookSignOut);
  popToTop();
  if (Constants.store) logoutAction(Constants.store.dispatch);
  if (isPregnancyApp()) setTimeout(showPregnancyTab, PREGNANCY_TAB_AFTER_MS);
  await forgetLock();
}

function showPregnancyTab(): void {
  navigationReset('pregnancyLife', { index: 0, routes: [{ name: 'QVPregnancyDetails' }] });
}

/** A member whose account the server has kept is told why, and stays signed in. */
export async function deleteAccount(): Promise<void> {
  const response = await deactivateAccount({});
  if (response.code !== 200 && response.code !== 204) return showAllResponseMessage(response);
  await logout();
  await stateSaved();
  setTimeout(restartApp, RESTART_AFTER_MS);
}
