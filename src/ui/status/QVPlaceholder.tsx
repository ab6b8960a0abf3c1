import { useEffect, useState } from 'react';
import { Animated, Easing, useWindowDimensions, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { nativeDriver } from '#/ui/frame/nativeDriver';

const SWEEP_MS = 1400;
const SHINE_WIDTH = 120;
const ROWS = [0, 1, 2, 3];
const WIDTHS = ['80%', '100%', '30%'] as const;

/** The outline of a list whose rows are on their way. */
export function QVPlaceholder() {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('pleaseWait')}
      style={styles.whole}
    >
      {ROWS.map((row) => (
        <View key={row} style={styles.row}>
          <View style={styles.media} />
          <View style={styles.lines}>
            {WIDTHS.map((width) => (
              <View key={width} style={[styles.line, { width }]} />
            ))}
          </View>
        </View>
      ))}
      <Shine />
    </View>
  );
}

/** Sweeps over the outline against the direction of reading. */
function Shine() {
  const { width } = useWindowDimensions();
  const [place] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const sweep = { toValue: 1, duration: SWEEP_MS, easing: Easing.linear, useNativeDriver: nativeDriver };
    const sweeping = Animated.loop(Animated.timing(place, sweep));
    sweeping.start();
    return () => sweeping.stop();
  }, [place]);

  // Moving is the one thing that no layout mirrors.
  const end = isRTL() ? -1 : 1;
  const path = [end * width, -end * SHINE_WIDTH];
  const translateX = place.interpolate({ inputRange: [0, 1], outputRange: path });
  return <Animated.View style={[styles.shine, { transform: [{ translateX }, { skewX: '-15deg' }] }]} />;
}

const styles = createStyles({
  whole: { overflow: 'hidden' },
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12 },
  media: { width: 56, height: 56, borderRadius: 12, backgroundColor: '$gray7' },
  lines: { flex: 1, gap: 10, paddingVertical: 4 },
  line: { height: 10, borderRadius: 5, backgroundColor: '$gray7' },
  shine: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    width: SHINE_WIDTH,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
});
