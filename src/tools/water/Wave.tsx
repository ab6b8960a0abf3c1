import { useEffect, useState } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { createStyles } from '#/core/theme/styles';
import { useIsMotionReduced } from '#/platform/views/screenReader';
import { nextTick, WavePath } from './WavePath';

type Props = {
  width: number;
  /** Of the baseline, from which the wave dips by `delta`. */
  height: number;
  delta: number;
  /** How far the water reaches beyond the deepest dip. */
  gap: number;
  speed: number;
  maxPoints: number;
  color: string;
  /** It runs the other way. */
  flip?: boolean;
};

/** Water whose surface moves without end. It is drawn anew on every frame, so nothing else belongs in it. */
export function Wave({ width, height, delta, gap, speed, maxPoints, color, flip = false }: Props) {
  const tick = useTick();
  const bottom = height + delta + gap;
  const outline = WavePath(maxPoints, speed, delta)
    .getPoints(tick * Math.PI, width, height)
    .build(width, bottom);
  return (
    <View style={[styles.surface, flip && styles.flipped]}>
      <Svg width={width} height={bottom}>
        <Path d={outline} fill={color} />
      </Svg>
    </View>
  );
}

/** Stands still for those who have asked their phone for less motion. */
function useTick(): number {
  const isCalm = useIsMotionReduced();
  const [tick, setTick] = useState(0);
  useEffect(() => {
    if (isCalm) return;
    const frame = requestAnimationFrame(() => setTick(nextTick(tick)));
    return () => cancelAnimationFrame(frame);
  }, [isCalm, tick]);
  return tick;
}

const styles = createStyles({
  surface: { position: 'absolute', bottom: 0 },
  flipped: { transform: [{ scaleX: -1 }] },
});
