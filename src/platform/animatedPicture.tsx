import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';

/** A moving picture of the app's own, for decoration. The platform's own picture view shows none on Android. */
export function AnimatedPicture({ source, style }: { source: number; style?: StyleProp<ImageStyle> }) {
  return <Image source={source} contentFit="cover" accessible={false} style={style} />;
}
