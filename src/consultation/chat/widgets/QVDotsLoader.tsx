import { useEffect, useState } from 'react';
import { Animated, type StyleProp, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';

type Props = {
  numberOfDots?: number;
  /** Milliseconds for each dot. */
  animationDelay?: number;
  minOpacity?: number;
  /** Of each dot. */
  style?: StyleProp<ViewStyle>;
};

/** Dots that light up one after another, then fade one after another. */
export function QVDotsLoader({ numberOfDots = 3, animationDelay = 300, minOpacity = 0, style }: Props) {
  // One value for the whole round, so that a phone runs it without the app's thread.
  const [step] = useState(() => new Animated.Value(0));
  const steps = 2 * numberOfDots;

  useEffect(() => {
    if (!nativeDriver) {
      // A browser would draw the dots anew in every frame, while the member types or scrolls.
      let count = 0;
      const stepping = setInterval(() => step.setValue(++count % steps), animationDelay);
      return () => clearInterval(stepping);
    }
    const round = {
      toValue: steps,
      duration: steps * animationDelay,
      useNativeDriver: true,
      isInteraction: false,
    };
    const running = Animated.loop(Animated.timing(step, { ...round, easing: (part) => part }));
    running.start();
    return () => running.stop();
  }, [step, steps, animationDelay]);

  const opacityOf = (dot: number) =>
    step.interpolate({
      inputRange: [dot, dot + 1, dot + numberOfDots, dot + numberOfDots + 1],
      outputRange: [minOpacity, 1, 1, minOpacity],
      extrapolate: 'clamp',
    });

  return (
    <View style={styles.row}>
      {[...Array(numberOfDots).keys()].map((dot) => (
        <Animated.View key={dot} style={[styles.dot, style, { opacity: opacityOf(dot) }]} />
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 5 },
  dot: { width: 5, height: 5, borderRadius: 50, backgroundColor: '#aaa' },
});
