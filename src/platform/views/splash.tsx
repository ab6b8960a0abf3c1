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

/** Keeps what the phone shows while the app loads. It goes with the first view that is drawn, unless it is held. */
export function holdFirstSplash(): void {
  preventAutoHideAsync().catch(() => {});
}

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
