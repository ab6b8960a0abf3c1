import { navigationReset } from '#/core/navigation';
import { currentMember } from '#/core/session/currentMember';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isLockOn } from '#/settings/shared/bioLock';
import { QVBioAuth } from '#/settings/shared/QVBioAuth';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import type { MenuAction } from './menuEntries';

/** The screens need a moment to take the new member in. */
const AFTER_SIGN_IN_MS = 1500;

/** Runs an entry of the menu: for a guest after the sign-in, for a member behind the lock that guards it. */
export async function listItemOnPress(action: MenuAction): Promise<void> {
  const { onPress, onGuestPress, checkBioAuth, ignoreFlow } = action;
  if (onGuestPress && !currentMember()) return onGuestPress();
  const isLocked = await isLockOn();
  const run = () => {
    const member = currentMember();
    if (member) onPress(member);
  };

  if (!currentMember()) {
    Constants.postLoginAction = ignoreFlow ? showMenu : () => void setTimeout(run, AFTER_SIGN_IN_MS);
    openAuthFlow();
  } else if (isLocked && checkBioAuth) {
    QVActionSheet.show({ customView: <QVBioAuth onSuceess={run} /> });
  } else {
    run();
  }
}

function showMenu(): void {
  navigationReset('moreTab', { index: 0, routes: [{ name: 'QVProfileVC' }] });
}
