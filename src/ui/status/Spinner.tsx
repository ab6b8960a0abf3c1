/*
 * Draws eight strokes in a ring and turns the ring for as long as it is mounted. One animated
 * value runs from 0 to 1 again and again, and is read as an angle from 0 to 360 degrees.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';

const TURN_MS = 1000;
/**
 * Each index gives both angle and opacity: 2 stands at 90° with 3/8. The step of 45° fits eight
 * strokes only, so another count needs another step.
 */
const SEGMENTS = [0, 1, 2, 3, 4, 5, 6, 7];

/** The app's own spinner: eight strokes in the theme's colour. */
export function Spinner() {
  const [turn] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const once = { toValue: 1, duration: TURN_MS, easing: Easing.linear, useNativeDriver: nativeDriver };
    const turning = Animated.loop(Animated.timing(turn, once));
    turning.start();
    // Without this the endless loop would outlive the view.
    return () => turning.stop();
  }, [turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View style={[styles.box, { transform: [{ rotate }] }]}>
      {SEGMENTS.map((segment) => (
        <View key={segment} style={[styles.spoke, { transform: [{ rotate: `${segment * 45}deg` }] }]}>
          <View style={[styles.stroke, { opacity: (segment + 1) / SEGMENTS.length }]} />
        </View>
      ))}
    </Animated.View>
  );
}

const styles = createStyles({
  box: { width: 26, height: 26, alignSelf: 'center' },
  spoke: { position: 'absolute', width: 26, height: 26, alignItems: 'center' },
  stroke: { width: 3, height: 8, borderRadius: 1.5, backgroundColor: '$primaryColor' },
});
