import { useEffect, useEffectEvent, useState } from 'react';
import { Animated } from 'react-native';

const DURATION = 400;
/** Nobody sees a smaller step glide, and a countdown takes one every second. */
const SMALLEST_GLIDE = 0.005;

/**
 * A share that glides to its target, for what the phone can't animate by itself: an arc, a width. Its user is drawn
 * again on every frame, so it should be small.
 */
export function useEased(target: number, from = target): number {
  const [animated] = useState(() => new Animated.Value(from));
  const [value, setValue] = useState(from);
  const isNear = useEffectEvent(() => Math.abs(target - value) < SMALLEST_GLIDE);

  useEffect(() => {
    const listener = animated.addListener((step) => setValue(step.value));
    const glide = Animated.timing(animated, { toValue: target, duration: DURATION, useNativeDriver: false });
    if (isNear()) animated.setValue(target);
    else glide.start();
    return () => {
      glide.stop();
      animated.removeListener(listener);
    };
  }, [animated, target]);

  return value;
}
