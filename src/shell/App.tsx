import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { Constants } from '#/core/constants';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { ToastHost } from '#/ui/toast';
import { QVDevLaunchScreen } from './QVDevLaunchScreen';
import { QVRoot } from './QVRoot';
import { QVTrackingPermissionPopup } from './QVTrackingPermissionPopup';
import { Splash } from './Splash';
import { prepare, readMemberMobile, type StartedStore, setUp } from './startUp';

/** The whole app: its splash, and under it the screens as soon as they can be shown in their final form. */
export function App() {
  const [isLaunchedByHand, setIsLaunchedByHand] = useState(Constants.SHOW_DEV_MENU);
  const [isSplashOver, setIsSplashOver] = useState(false);
  const [store, setStore] = useState<StartedStore>();
  const prepared = useRef<Promise<void>>(undefined);

  const start = async () => {
    setIsLaunchedByHand(false);
    const started = await setUp();
    await prepared.current;
    setStore(started);
  };
  const startByItself = useEffectEvent(async () => {
    prepared.current = prepare();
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
        {/* A slow phone keeps the last picture until there is a screen to show. */}
        {!(isSplashOver && store) && <Splash onEnd={() => setIsSplashOver(true)} />}
      </View>
    </SafeAreaProvider>
  );
}
