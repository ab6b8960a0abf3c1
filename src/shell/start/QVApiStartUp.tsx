import { useEffect, useEffectEvent } from 'react';
import { sayFarewells } from '#/core/session/farewells';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { engagement } from '#/platform/vendors/engagement';
import { checkLanguageFile } from './checkLanguageFile';
import { restorePregnancy } from './restorePregnancy';
import { useFreshMember } from './useFreshMember';
import { useLine } from './useLine';

/** Brings up to date, behind the first screen, what the last run left: texts, markers and the member. */
export function QVApiStartUp() {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector((state) => state.loggedUser !== null);

  const start = useEffectEvent(() => {
    checkLanguageFile();
    sayFarewells();
    if (isPregnancyApp() && !isMember) restorePregnancy(dispatch);
    engagement.fetchSettings();
  });
  useEffect(() => start(), []);

  useLine();
  useFreshMember();
  return null;
}
