import { useEffect } from 'react';

import { QVPisHome } from '#/community/feed/QVPisHome';
import { useEvent } from '#/core/events';
import type { ScreenProps } from '#/core/routes';
import { engagement } from '#/platform/vendors/engagement';
import { useExitConfirmation } from '#/ui/overlays/useExitConfirmation';
import { routeWaitingHandOff, takeInstallHandOff } from './installHandOff';

const MESSAGES_AFTER_MS = 10_000;

/** The tab on which the pregnancy edition opens, with the duties of a first screen. */
export function QVPregnancyPIS({ navigation }: ScreenProps) {
  useExitConfirmation();

  useEvent('handlePregInstallRedirect', () => takeInstallHandOff(navigation));
  useEffect(() => {
    routeWaitingHandOff();
    // The link may have been read before this screen had arrived.
    takeInstallHandOff(navigation);
  }, [navigation]);

  // Never stopped: the messages are due also when the tabs have been made anew without this one.
  useEffect(() => void setTimeout(engagement.resumeInAppMessages, MESSAGES_AFTER_MS), []);

  return <QVPisHome />;
}
