import { useEffect, useEffectEvent } from 'react';

import { isPregnancyApp } from '#/core/settings/edition';
import { updateGroupStatus } from '#/core/store/actions';
import { type AppDispatch, useAppDispatch, useAppSelector } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';
import { engagement } from '#/platform/vendors/engagement';
import { checkLanguageFile } from './checkLanguageFile';
import { init } from './init';
import { restorePregnancy } from './restorePregnancy';

/** Brings up to date, behind the first screen, what the last run left: texts, markers and the member. */
export function QVApiStartUp() {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector((state) => state.loggedUser !== null);

  const start = useEffectEvent(() => {
    checkLanguageFile();
    keyValue.remove('HideSubscriptionStatusBanner');
    if (isPregnancyApp()) {
      if (!isMember) restorePregnancy(dispatch);
      restoreGroupStatus(dispatch);
    }
    engagement.fetchSettings();
  });
  useEffect(() => start(), []);

  // Once for a member who was signed in at the start, and once after every login.
  useEffect(() => {
    if (isMember) dispatch(init());
  }, [isMember, dispatch]);

  return null;
}

async function restoreGroupStatus(dispatch: AppDispatch): Promise<void> {
  const joined = await keyValue.get('PISGroupJoined');
  dispatch(updateGroupStatus(/true|1/.test(joined ?? '')));
}
