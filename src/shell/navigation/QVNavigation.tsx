import {
  DefaultTheme,
  type InitialState,
  NavigationContainer,
  type NavigationContainerRef,
} from '@react-navigation/native';
import { useState } from 'react';
import { openScreens, useLeftConsultation } from '#/consultation/shared/running';
import { goBack } from '#/core/navigation';
import type { RouteParams, TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { addressValue } from '#/platform/address';
import { isRTL } from '#/platform/language';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useBackButton } from '#/ui/overlays/backButton';
import { later } from './laterViews';
import { QVStack } from './QVStack';
import { hasFeatureRoutes } from './routes';
import { screenLog } from './screenLog';

const Service = later('Service');
const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: '#FFFFFF' } };

/** Holds every screen, and what floats above the inner ones. */
export function QVNavigation() {
  const hasLeftDoctor = useLeftConsultation() !== null;
  const hasRoutes = useTinyStore(hasFeatureRoutes);
  const topScreen = useTinyStore(openScreens).at(-1)?.name;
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
      // A step that can't be taken, such as one back from the tabs, is dropped.
      onUnhandledAction={() => {}}
      onReady={checkWayBack}
      onStateChange={(state) => {
        if (!state) return;
        log(state);
        checkWayBack();
        const [, ...aboveTabs] = state.routes;
        openScreens.set(aboveTabs as TargetRoute[]);
      }}
    >
      <QVStack />
      {/* Also under the lock: the doctor and the payment don't wait for it. */}
      {hasRoutes && <Service />}
      {hasLeftDoctor && topScreen && (
        <QVWaitingDoctorBanner innerPages isBelowHeader={topScreen === 'QVNewChat'} />
      )}
    </NavigationContainer>
  );
}

function publishNavigator(container: NavigationContainerRef<RouteParams> | null): void {
  Constants.navigator = container;
}

/** In the browser `?open=QVPHRFamilyList` starts on that screen, above the tabs. */
function screenOfAddress(): InitialState | undefined {
  const name = addressValue('open');
  return name ? { routes: [{ name: 'HomePage' }, { name }] } : undefined;
}
