import { useEffect, useEffectEvent } from 'react';
import { goBackToCode } from '#/account/shared/awaitedCode';
import { useEvent } from '#/core/events';
import { sayFarewells } from '#/core/session/farewells';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { engagement } from '#/platform/vendors/engagement';
import { recallEnd } from '#/pregnancy/outcome/afterEnd';
import { askAboutEnded } from '#/reminders/shared/askAboutEnded';
import { tellUnread } from '#/reminders/shared/tellOfPregnancy';
import { tellOfSilence } from '#/reminders/shared/tellOfSilence';
import { tellOfDeletion } from '#/settings/options/logout';
import { untilRoutable } from '#/shell/navigation/canRoute';
import { useToday } from '#/ui/hooks/useToday';
import { checkLanguageFile } from './checkLanguageFile';
import { restorePregnancy } from './restorePregnancy';
import { useTellOfDate } from './tellOfDate';
import { useFreshMember } from './useFreshMember';
import { useLine } from './useLine';

function tellOfMedicines(): void {
  tellOfSilence();
  tellUnread();
}

/** Brings up to date, behind the first screen, what the last run left: texts, markers and the member. */
export function QVApiStartUp() {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector((state) => state.loggedUser !== null);

  const start = useEffectEvent(() => {
    checkLanguageFile();
    sayFarewells();
    untilRoutable().then(goBackToCode).then(tellOfDeletion);
    untilRoutable().then(recallEnd);
    if (isPregnancyApp() && !isMember) restorePregnancy(dispatch);
    engagement.fetchSettings();
  });
  useEffect(() => start(), []);
  useEffect(() => void (isMember && tellOfMedicines()), [isMember]);
  useEvent('cameBack', () => isMember && tellOfMedicines());
  const today = useToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: an app stays open for days, and alarms end
  useEffect(() => void (isMember && askAboutEnded()), [isMember, today]);

  useLine();
  useTellOfDate(isMember);
  useFreshMember();
  return null;
}
