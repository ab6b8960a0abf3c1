import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions, View, type ViewStyle } from 'react-native';

import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { isRTL } from '#/platform/language';
import { hideFirstSplash, SplashVideo } from '#/platform/views/splash';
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
    <View testID="splash" style={cover}>
      {isDrawn && (
        <SplashVideo
          source={video()}
          onStart={hideFirstSplash}
          onEnd={onEnd}
          style={{ width: width / 2, height: height / 2 }}
        />
      )}
    </View>
  );
}

function video() {
  if (isPregnancyApp()) return require('#/assets/videos/splashScreenPregnancy.mp4');
  return isRTL()
    ? require('#/assets/videos/splashScreenVideo.mp4')
    : require('#/assets/videos/splashscreen_en.mp4');
}

const cover: ViewStyle = {
  position: 'absolute',
  top: 0,
  bottom: 0,
  start: 0,
  end: 0,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: 'white',
};
