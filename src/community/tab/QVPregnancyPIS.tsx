import { useEffect } from 'react';

import { QVPisHome } from '#/community/feed/QVPisHome';
import { getPISGroups } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { Navigation, ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { updateGroupStatus } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { engagement } from '#/platform/vendors/engagement';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useExitConfirmation } from '#/ui/overlays/useExitConfirmation';
import { routeWaitingHandOff, takeInstallHandOff } from './installHandOff';

const MESSAGES_AFTER_MS = 10_000;

/** The tab on which the pregnancy edition opens, with the duties of a first screen. */
export function QVPregnancyPIS({ navigation }: ScreenProps) {
  useMembershipCheck(navigation);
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

function useMembershipCheck(navigation: Navigation): void {
  const member = useAppSelector((state) => state.loggedUser);
  const dispatch = useAppDispatch();

  useEffect(() => {
    if (!member) return void dispatch(updateGroupStatus(false));
    let isWanted = true;
    getPISGroups(Constants.PIS_GROUP_ID()).then((reply) => {
      if (!isWanted) return;
      if (reply.code === 200) dispatch(updateGroupStatus(Boolean(reply.data?.is_joined)));
      // The member is read again behind other screens too.
      else if (navigation.isFocused()) showAllResponseMessage(reply);
    });
    return () => {
      isWanted = false;
    };
  }, [member, dispatch, navigation]);
}
