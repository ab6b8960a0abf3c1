import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

const DURATION = 400;

/**
 * A number that glides to its target, for what the phone can't animate by itself: an arc, a width. Its user is drawn
 * again on every frame, so it should be small.
 */
export function useEased(target: number, from = target): number {
  const [animated] = useState(() => new Animated.Value(from));
  const [value, setValue] = useState(from);

  useEffect(() => {
    const listener = animated.addListener((step) => setValue(step.value));
    const glide = Animated.timing(animated, { toValue: target, duration: DURATION, useNativeDriver: false });
    glide.start();
    return () => {
      glide.stop();
      animated.removeListener(listener);
    };
  }, [animated, target]);

  return value;
}
