import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';

import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { isRTL } from '#/platform/language';
import { hideFirstSplash, SplashVideo } from '#/platform/views/splash';
import { Cover } from '#/ui/status/Cover';
import { useIsDrawn } from './useIsDrawn';

const LONGEST_MAIN = 4000;
const LONGEST_PREGNANCY = 6000;

/** Covers the app while it starts, until its video has ended. */
export function Splash({ onEnd }: { onEnd: () => void }) {
  const { width, height } = useWindowDimensions();
  const isDrawn = useIsDrawn(true);
  const end = useEffectEvent(onEnd);

  useEffect(() => {
    const timer = setTimeout(() => end(), pregnancyValue(LONGEST_PREGNANCY, LONGEST_MAIN));
    return () => {
      clearTimeout(timer);
      // A video that never started has not done it.
      hideFirstSplash();
    };
  }, []);

  return (
    <Cover testID="splash" style={{ backgroundColor: 'white' }}>
      {isDrawn && (
        <SplashVideo
          source={video()}
          onStart={hideFirstSplash}
          onEnd={onEnd}
          style={{ width: width / 2, height: height / 2 }}
        />
      )}
    </Cover>
  );
}

function video() {
  if (isPregnancyApp()) return require('#/assets/videos/splashScreenPregnancy.mp4');
  return isRTL()
    ? require('#/assets/videos/splashScreenVideo.mp4')
    : require('#/assets/videos/splashscreen_en.mp4');
}
