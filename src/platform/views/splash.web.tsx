import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

type Props = {
  source: string;
  onStart: () => void;
  onEnd: () => void;
  style: StyleProp<ViewStyle>;
};

/** The page itself shows the first picture, until it is told otherwise. */
export function holdFirstSplash(): void {}

export function hideFirstSplash(): void {
  document.getElementById('splash')?.remove();
}

export function SplashVideo({ source, onStart, onEnd, style }: Props) {
  return (
    <video
      src={source}
      autoPlay
      muted
      playsInline
      aria-hidden
      onPlaying={onStart}
      onEnded={onEnd}
      style={{ ...(StyleSheet.flatten(style) as object), objectFit: 'cover' }}
    />
  );
}
