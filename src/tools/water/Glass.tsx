import { type RefCallback, useEffect, useId, useState } from 'react';
import { Animated, Easing, type HostInstance, StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { Text } from '#/ui/text/Text';
import { Wave } from './Wave';
import { waterLevel } from './water';

const FILLING_MS = 1500;
const OUTER = 220;
const RIM = 210;
const INNER = 190;
const RIPPLE = 12;

/** A round glass that fills up to the litres of a day. */
export function Glass({ ref, litres }: { ref: RefCallback<HostInstance>; litres: number }) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const filling = Animated.timing(progress, {
      toValue: 1,
      duration: FILLING_MS,
      easing: Easing.linear,
      useNativeDriver: nativeDriver,
    });
    filling.start();
    return () => filling.stop();
  }, [progress]);

  // The water is as deep as the glass, and rises into it from below.
  const translateY = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [INNER, INNER * (1 - waterLevel(litres)) + RIPPLE / 2],
  });
  const blue = themeValue('$blue');
  const wave = { speed: 14, delta: RIPPLE, width: INNER, gap: INNER };

  return (
    <View
      ref={ref}
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${litres} ${t('measurementTool_liter')}`}
      style={[circle(OUTER), styles.outer]}
    >
      <View style={[circle(RIM), styles.clipped]}>
        <Tint top={1} bottom={0} />
        <View style={[circle(INNER), styles.clipped]}>
          <Tint top={0.03} bottom={0.3} />
          <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ translateY }] }]}>
            <Wave {...wave} maxPoints={8} height={12} color={`${blue}80`} flip />
            <Wave {...wave} maxPoints={6} height={8} color={blue} />
          </Animated.View>
          <Text testID="water_litres" maxFontSizeMultiplier={1.2} style={styles.litres}>
            {litres}
          </Text>
          <Text style={styles.unit}>{t('measurementTool_liter')}</Text>
        </View>
      </View>
    </View>
  );
}

/** The water's colour over a white parent, from one opacity to another. */
function Tint({ top, bottom }: { top: number; bottom: number }) {
  const id = useId();
  return (
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={themeValue('$blue')} stopOpacity={top} />
          <Stop offset="1" stopColor={themeValue('$blue')} stopOpacity={bottom} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}

const circle = (size: number) => [styles.circle, { width: size, height: size, borderRadius: size / 2 }];

const styles = createStyles({
  circle: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
  outer: { alignSelf: 'center', marginVertical: 12, boxShadow: '0 4px 16px rgba(23, 23, 37, 0.15)' },
  clipped: { overflow: 'hidden' },
  // Dark, since for most people the water ends below the number.
  litres: { fontFamily: '$fontBoldNew', fontSize: 60, lineHeight: 72 },
  unit: { fontFamily: '$fontBoldNew', fontSize: '$16n' },
});
