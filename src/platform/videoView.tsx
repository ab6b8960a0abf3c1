import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView as VendorView } from 'expo-video';
import type { StyleProp, ViewStyle } from 'react-native';

export type VideoViewProps = {
  /** An address, or a video of the app's own: `require('#/assets/videos/…')`. */
  source: string | number;
  /** Starts by itself. Browsers allow it only without sound. */
  autoPlay?: boolean;
  loop?: boolean;
  muted?: boolean;
  controls?: boolean;
  /** What a screen reader says. */
  label?: string;
  /** How the picture fills its box. */
  fit?: 'contain' | 'cover';
  /** Called once there is a picture to see. */
  onReady?: () => void;
  onEnd?: () => void;
  style?: StyleProp<ViewStyle>;
};

export function VideoView({
  source,
  autoPlay,
  loop = false,
  muted = false,
  controls = true,
  label,
  ...props
}: VideoViewProps) {
  const player = useVideoPlayer(source, (made) => {
    made.loop = loop;
    made.muted = muted;
    if (autoPlay) made.play();
  });
  useEventListener(player, 'playToEnd', () => props.onEnd?.());

  return (
    <VendorView
      player={player}
      nativeControls={controls}
      contentFit={props.fit}
      onFirstFrameRender={props.onReady}
      playsInline
      accessibilityLabel={label}
      style={props.style}
    />
  );
}
