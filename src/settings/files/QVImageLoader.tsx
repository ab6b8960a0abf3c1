import { useState } from 'react';
import { Animated, type ImageProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';

const FADE_MS = 250;

type Props = Omit<ImageProps, 'style'> & {
  thumbnailSource: ImageProps['source'];
  style?: StyleProp<ViewStyle>;
};

/** A large picture, whose blurred thumbnail stands in for it while it loads. */
export function QVImageLoader({ thumbnailSource, source, style, ...props }: Props) {
  return (
    <View aria-hidden style={[styles.box, style]}>
      <FadingImage {...props} source={thumbnailSource} blurRadius={1} />
      <FadingImage {...props} source={source} />
    </View>
  );
}

function FadingImage(props: Omit<ImageProps, 'style'>) {
  const [opacity] = useState(() => new Animated.Value(0));
  const fadeIn = () =>
    Animated.timing(opacity, { toValue: 1, duration: FADE_MS, useNativeDriver: nativeDriver }).start();
  return <Animated.Image {...props} onLoad={fadeIn} style={[StyleSheet.absoluteFill, { opacity }]} />;
}

const styles = createStyles({ box: { backgroundColor: '$gray6' } });
