/*
 * Asks before the app is left by the back button, where the platform offers an exit and the
 * edition is not the pregnancy one. A ref holds whether a first press was made, so arming draws
 * nothing anew.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { exitApp } from '#/platform/backButton';
import { useBackButton } from '#/ui/overlays/backButton';
import { QVAlert } from '#/ui/overlays/QVAlert';

const DISARM_AFTER_MS = 2000;

/** On the home, the first press of the back button does nothing, and the second asks whether to leave. */
export function useExitConfirmation(): void {
  const isArmed = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const disarm = () => {
    isArmed.current = false;
  };
  // Coming back to the screen disarms, so a press made before leaving it does not count as the
  // first.
  useFocusEffect(disarm);
  useEffect(() => () => clearTimeout(timer.current), []);

  useBackButton(exitApp !== undefined && !isPregnancyApp(), () => {
    if (isArmed.current) {
      // Each further press starts the two seconds again, so only the last timer disarms.
      clearTimeout(timer.current);
      timer.current = setTimeout(disarm, DISARM_AFTER_MS);
      askToExit();
    }
    isArmed.current = true;
  });
}

function askToExit(): void {
  const leave = (close: () => void) => {
    exitApp?.();
    close();
  };
  QVAlert.show({
    title: t('closeMsg'),
    buttons: [
      { label: t('yes'), action: leave },
      { label: t('no'), secondary: true, action: (close) => close() },
    ],
  });
}
