import {
  DefaultTheme,
  type InitialState,
  type NavigationAction,
  NavigationContainer,
  type NavigationContainerRef,
} from '@react-navigation/native';
import { useState } from 'react';
import { goBack } from '#/core/navigation';
import type { RouteParams } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { addressValue } from '#/platform/address';
import { isRTL } from '#/platform/language';
import { Service } from '#/shell/root/Service';
import { useBackButton } from '#/ui/overlays/backButton';
import { showToast } from '#/ui/overlays/toast';
import { useTinyStore } from '#/ui/tinyStore';
import { canRoute } from './canRoute';
import { QVStack } from './QVStack';
import { screenLog } from './screenLog';

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#FFFFFF' } };

/** Holds every screen, and what floats above the inner ones. */
export function QVNavigation() {
  const isWaiting = useAppSelector((state) => state.general.doctorBannerStatus);
  const isRoutable = useTinyStore(canRoute);
  const [screenCount, setScreenCount] = useState(0);
  const [log] = useState(screenLog);
  const [canGoBack, setCanGoBack] = useState(false);
  const checkWayBack = () => setCanGoBack(Constants.navigator?.canGoBack() ?? false);
  useBackButton(canGoBack, goBack, 'navigator');

  return (
    <NavigationContainer
      ref={publishNavigator}
      theme={theme}
      direction={isRTL() ? 'rtl' : 'ltr'}
      documentTitle={{ enabled: false }}
      initialState={screenOfAddress()}
      onUnhandledAction={announceMissingScreen}
      onReady={checkWayBack}
      onStateChange={(state) => {
        if (!state) return;
        log(state);
        checkWayBack();
        setScreenCount(state.routes.length);
      }}
    >
      <QVStack />
      {isRoutable && <Service />}
      {isWaiting && screenCount > 1 && <QVWaitingDoctorBanner innerPages />}
    </NavigationContainer>
  );
}

function publishNavigator(container: NavigationContainerRef<RouteParams> | null): void {
  Constants.navigator = container;
}

/** Some messages and links name a screen that does not exist yet. The user stays where they are, and is told. */
function announceMissingScreen({ type }: NavigationAction): void {
  if (/NAVIGATE|PUSH|RESET/.test(type)) showToast(t('notAvailableYet'));
}

/** In the browser `?open=QVPHRFamilyList` starts on that screen, above the tabs. */
function screenOfAddress(): InitialState | undefined {
  const name = addressValue('open');
  return name ? { routes: [{ name: 'HomePage' }, { name }] } : undefined;
}
