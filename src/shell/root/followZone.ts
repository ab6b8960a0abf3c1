import { AppState } from 'react-native';

import { isBusy } from '#/consultation/shared/whenFree';
import { isHalfFilled, rememberScreen } from '#/core/navigation';
import { isMemberKept } from '#/core/store/persistence';
import { joined } from '#/platform/joined';
import { restartApp } from '#/platform/language';
import { storage } from '#/platform/storage/fastStore';
import { missedZone } from '#/platform/timeZone';

/** By then a call has opened, or what else a tapped notice or a link leads to. */
const UNTIL_OPENED = 3000;

/**
 * For a return to the app. After a flight it would go on telling all hours by the clock at home, so it starts anew: only
 * where somebody looks at the tabs, and once for each zone. Settles with whether it does.
 */
export const followZone = joined(async (): Promise<boolean> => {
  const zone = missedZone();
  if (!zone) storage.delete('restartedFor');
  if (!zone || storage.getString('restartedFor') === zone) return false;
  const isHere = rememberScreen();
  await new Promise((resolve) => setTimeout(resolve, UNTIL_OPENED));
  if (!isHere() || isBusy() || isHalfFilled() || AppState.currentState !== 'active') return false;
  storage.set('restartedFor', zone);
  // A full phone would forget the member, and that it has started anew.
  if (!(await isMemberKept()) || !storage.isKept('restartedFor')) return false;
  restartApp();
  return true;
});
