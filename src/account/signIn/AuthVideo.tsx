import { useEffect, useState } from 'react';
import { AppState, Image, StyleSheet, View } from 'react-native';

import { device } from '#/platform/device';
import { VideoView } from '#/platform/views/videoView';

/** The moving background of the sign-in, with a still picture in its place until it plays. */
export function AuthVideo() {
  const isMounted = useIsInFront();
  const [isReady, setIsReady] = useState(false);
  if (!isMounted && isReady) setIsReady(false);

  return (
    <View aria-hidden style={styles.whole}>
      {isMounted && (
        <VideoView
          source={require('#/assets/videos/auth_video.mp4')}
          autoPlay
          loop
          muted
          controls={false}
          fit="cover"
          onReady={() => setIsReady(true)}
          style={styles.picture}
        />
      )}
      {!isReady && (
        <Image source={require('#/assets/auth_thumb.png')} resizeMode="cover" style={styles.picture} />
      )}
    </View>
  );
}

/** iOS stops a video when the app leaves the screen, and does not go on with it. */
function useIsInFront(): boolean {
  const [isInFront, setIsInFront] = useState(true);
  useEffect(() => {
    if (device.os !== 'ios') return;
    const subscription = AppState.addEventListener('change', (state) => setIsInFront(state === 'active'));
    return () => subscription.remove();
  }, []);
  return isInFront;
}

const styles = StyleSheet.create({
  whole: { ...StyleSheet.absoluteFill, backgroundColor: '#26417F' },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', transform: [{ rotate: '180deg' }] },
});
