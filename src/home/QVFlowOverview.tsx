import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';
import { useExitConfirmation } from '#/ui/overlays/useExitConfirmation';
import { QVHomeScreen } from './screen/QVHomeScreen';
import { useStartDuties } from './start/useStartDuties';

/** The home tab. It is there from the start for its duties, and draws its page when it is first opened. */
export function QVFlowOverview({ navigation }: ScreenProps) {
  useStartDuties(navigation);
  useExitConfirmation(!isPregnancyApp());

  const isFocused = useIsFocused();
  const [wasOpened, setWasOpened] = useState(false);
  if (isFocused && !wasOpened) setWasOpened(true);
  return wasOpened ? <QVHomeScreen /> : null;
}
