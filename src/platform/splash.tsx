import { useEventListener } from 'expo';
import { hide, preventAutoHideAsync } from 'expo-splash-screen';
import { useVideoPlayer, VideoView } from 'expo-video';
import type { StyleProp, ViewStyle } from 'react-native';

type Props = {
  source: number;
  onStart: () => void;
  onEnd: () => void;
  style: StyleProp<ViewStyle>;
};

// The phone's own splash has to be held before the first view is drawn.
preventAutoHideAsync().catch(() => {});

/** Takes away what the phone shows while the app loads. */
export const hideFirstSplash = hide;

/** Plays once, without sound and without controls. */
export function SplashVideo({ source, onStart, onEnd, style }: Props) {
  const player = useVideoPlayer(source, (made) => {
    made.muted = true;
    // Music that is playing goes on.
    made.audioMixingMode = 'mixWithOthers';
    made.play();
  });
  useEventListener(player, 'playToEnd', onEnd);

  return (
    <VideoView
      player={player}
      nativeControls={false}
      contentFit="cover"
      onFirstFrameRender={onStart}
      style={style}
    />
  );
}
