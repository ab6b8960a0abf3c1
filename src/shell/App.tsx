import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { Constants } from '#/core/constants';
import { addressValue } from '#/platform/address';
import { device } from '#/platform/device';
import { loadFonts } from '#/platform/fonts';
import { isRTL } from '#/platform/language';
import { ToastHost } from '#/ui/toast';
import { QVDevLaunchScreen } from './QVDevLaunchScreen';
import { QVRoot } from './QVRoot';
import { QVTrackingPermissionPopup } from './QVTrackingPermissionPopup';
import { loadFeatureRoutes } from './routes';
import { Splash } from './Splash';
import { prepare, readMemberMobile, type StartedStore, setUp } from './startUp';

/** The whole app: its splash, and under it the screens as soon as they can be drawn. */
export function App() {
  const [isLaunchedByHand, setIsLaunchedByHand] = useState(Constants.SHOW_DEV_MENU);
  const [isSplashOver, setIsSplashOver] = useState(false);
  const [store, setStore] = useState<StartedStore>();
  const [isComplete, setIsComplete] = useState(false);
  const texts = useRef<Promise<void>>(undefined);

  const start = async () => {
    setIsLaunchedByHand(false);
    const fonts = loadFonts();
    const started = await setUp();
    await texts.current;
    // An address can name a screen to begin with.
    if (addressValue('open')) await loadFeatureRoutes();
    setStore(started);
    await Promise.allSettled([fonts, loadFeatureRoutes()]);
    setIsComplete(true);
  };
  const startByItself = useEffectEvent(async () => {
    texts.current = prepare();
    await readMemberMobile();
    if (!Constants.SHOW_DEV_MENU) start();
  });
  useEffect(() => void startByItself(), []);

  if (isLaunchedByHand) return <QVDevLaunchScreen onAppLoad={start} />;
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      {/* Phones know the direction of the layout; a page has to be told. */}
      <View style={{ flex: 1, backgroundColor: 'white' }} {...{ dir: isRTL() ? 'rtl' : 'ltr' }}>
        {store && (
          <Provider store={store}>
            <QVRoot showOpenAuth={isSplashOver} />
            <ToastHost />
            {device.os === 'ios' && <QVTrackingPermissionPopup />}
          </Provider>
        )}
        {/* Where the start takes longer than the video, its last picture stays. */}
        {!(isSplashOver && isComplete) && <Splash onEnd={() => setIsSplashOver(true)} />}
      </View>
    </SafeAreaProvider>
  );
}
