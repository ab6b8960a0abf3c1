import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView as VendorView } from 'expo-video';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type StyleProp, type ViewStyle } from 'react-native';

import { quietly } from '#/platform/quietly';

export type VideoViewHandle = { enterFullscreen(): void };

type VideoViewProps = {
  ref?: Ref<VideoViewHandle>;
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
  fit?: 'contain' | 'cover' | 'fill';
  /** Called once there is a picture to see. */
  onReady?: () => void;
  /** Drawn after the player while it stands still: it has ended, or a browser has refused to start it. */
  stoppedView?: (play: () => void) => ReactNode;
  failedView?: (retry: () => void) => ReactNode;
  style?: StyleProp<ViewStyle>;
};

export function VideoView({
  ref,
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

  // A browser's player can only start once it is on the page, and may refuse to.
  const view = useRef<VendorView>(null);
  useEffect(() => {
    if (autoPlay && Platform.OS === 'web') quietly(() => view.current?.nativeRef.current?.play());
  }, [autoPlay]);
  useImperativeHandle(ref, () => ({ enterFullscreen: () => quietly(() => view.current?.enterFullscreen()) }));

  const [isPlaying, setIsPlaying] = useState(player.playing);
  const [status, setStatus] = useState(player.status);
  useEventListener(player, 'playingChange', (change) => setIsPlaying(change.isPlaying));
  useEventListener(player, 'statusChange', (change) => setStatus(change.status));
  const playFromStart = () => {
    player.replay();
    player.play();
  };
  const retry = () =>
    player.replaceAsync(source).then(
      () => player.play(),
      () => {},
    );

  return (
    <>
      <VendorView
        ref={view}
        player={player}
        nativeControls={controls}
        contentFit={props.fit}
        onFirstFrameRender={props.onReady}
        playsInline
        accessibilityLabel={label}
        style={props.style}
      />
      {status === 'error'
        ? props.failedView?.(retry)
        : status !== 'loading' && !isPlaying && props.stoppedView?.(playFromStart)}
    </>
  );
}
