import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { t } from '#/core/text/translate';
import { exitApp } from '#/platform/backButton';
import { askFirst } from './askFirst';
import { useBackButton } from './backButton';

const DISARM_AFTER_MS = 2000;

/** On an edition's first tab, the first press of the back button does nothing, and the second asks whether to leave. */
export function useExitConfirmation(isActive = true): void {
  const isArmed = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const disarm = () => {
    isArmed.current = false;
  };
  useFocusEffect(disarm);
  useEffect(() => () => clearTimeout(timer.current), []);

  useBackButton(exitApp !== undefined && isActive, () => {
    if (isArmed.current) {
      clearTimeout(timer.current);
      timer.current = setTimeout(disarm, DISARM_AFTER_MS);
      askFirst({ title: t('closeMsg') }, () => exitApp?.());
    }
    isArmed.current = true;
  });
}
