import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { nativeDriver } from '#/ui/frame/nativeDriver';

const WAY_MS = 700;
const START_DELAYS = [0, 350, 700];
const DEPTH = 10;

/** Three dots that bob one after the other while something is on its way. */
export function QVBouncingDot({ style }: { style?: StyleProp<ViewStyle> }) {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('pleaseWait')}
      style={[styles.row, style]}
    >
      {START_DELAYS.map((delay) => (
        <Dot key={delay} delay={delay} />
      ))}
    </View>
  );
}

function Dot({ delay }: { delay: number }) {
  const [offset] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const to = (toValue: number) =>
      Animated.timing(offset, { toValue, duration: WAY_MS, useNativeDriver: nativeDriver });
    const bobbing = Animated.loop(Animated.sequence([to(DEPTH), to(0)]));
    const timer = setTimeout(() => bobbing.start(), delay);
    return () => {
      clearTimeout(timer);
      bobbing.stop();
    };
  }, [offset, delay]);

  const opacity = offset.interpolate({ inputRange: [0, 7], outputRange: [0.3, 1], extrapolate: 'clamp' });
  return <Animated.View style={[styles.dot, { opacity, transform: [{ translateY: offset }] }]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', marginTop: 50 },
  dot: { width: 10, height: 10, marginHorizontal: 2.5, borderRadius: 5, backgroundColor: '#A2A2A8' },
});
