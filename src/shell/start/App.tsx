import { lazy, useEffect, useState } from 'react';
import { Dimensions, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { Constants } from '#/core/settings/constants';
import { isUncovered } from '#/home/screen/laterParts';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { loadFonts } from '#/platform/views/fonts';
import { loadFeatureRoutes } from '#/shell/navigation/routes';
import { QVRoot } from '#/shell/root/QVRoot';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVTrackingPermissionPopup } from './QVTrackingPermissionPopup';
import { Splash } from './Splash';
import { setup, startedStore } from './startUp';
import { useIsDrawn } from './useIsDrawn';

/** A page tells its edges only after it has been drawn, and the screens don't wait for that. */
const edges = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...Dimensions.get('window') },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

/** Its flags of all countries would weigh on every patient's start. */
const QVDevLaunchScreen = lazy(async () => ({
  default: (await import('#/shell/navigation/featureRoutes')).QVDevLaunchScreen,
}));

/** The whole app: its splash, and under it the screens as soon as they can be drawn. */
export function App() {
  const store = useTinyStore(startedStore);
  const [waitsForDeveloper, setWaitsForDeveloper] = useState(Constants.SHOW_DEV_MENU);
  const [isSplashOver, setIsSplashOver] = useState(false);
  const [isComplete, setIsComplete] = useState(false);
  const isDrawn = useIsDrawn(store !== undefined);

  useEffect(() => {
    // In a browser these are files, and come behind the first screen.
    if (isDrawn) Promise.allSettled([loadFonts(), loadFeatureRoutes()]).then(() => setIsComplete(true));
  }, [isDrawn]);

  // Where the start takes longer than the video, its last picture stays.
  const isCovered = !(isSplashOver && isComplete);
  const isInUse = useIsDrawn(!isCovered);
  useEffect(() => isUncovered.set(isInUse), [isInUse]);

  if (waitsForDeveloper) {
    const launch = () => {
      setWaitsForDeveloper(false);
      setup();
    };
    return <QVDevLaunchScreen onAppLoad={launch} />;
  }
  return (
    <SafeAreaProvider initialMetrics={edges}>
      {/* Phones know the direction of the layout; a page has to be told. */}
      <View style={{ flex: 1, backgroundColor: 'white' }} {...{ dir: isRTL() ? 'rtl' : 'ltr' }}>
        {store && (
          <Provider store={store}>
            <QVRoot showOpenAuth={isSplashOver} />
            {device.os === 'ios' && isSplashOver && <QVTrackingPermissionPopup />}
          </Provider>
        )}
        {isCovered && <Splash onEnd={() => setIsSplashOver(true)} />}
      </View>
    </SafeAreaProvider>
  );
}
