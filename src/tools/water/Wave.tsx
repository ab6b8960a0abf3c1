import { useEffect, useState } from 'react';
import { AccessibilityInfo, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { createStyles } from '#/core/theme/styles';
import { nextTick, WavePath } from './WavePath';

type Props = {
  /** The edge of its parent that it stands on, or hangs from. */
  placement?: 'bottom' | 'top';
  speed?: number;
  maxPoints?: number;
  width?: number;
  /** Of the baseline, from which the wave dips by `delta`. */
  height?: number;
  delta?: number;
  color?: string;
  /** How far the water reaches beyond the deepest dip. */
  gap?: number;
  /** It runs the other way. */
  flip?: boolean;
};

/** Water whose surface moves without end. It is drawn anew on every frame, so nothing else belongs in it. */
export function Wave(props: Props) {
  const screen = useWindowDimensions();
  const { placement = 'bottom', speed = 7.5, maxPoints = 2, delta = 60, color = '#005c99', gap = 0 } = props;
  const { width = screen.width, height = screen.height / 4, flip = false } = props;
  const tick = useTick();

  const bottom = height + delta + gap;
  const outline = WavePath(maxPoints, speed, delta)
    .getPoints(tick * Math.PI, width, height)
    .build(width, bottom);
  const hangs = placement === 'top';
  const transform = [{ scaleX: hangs === flip ? 1 : -1 }, { scaleY: hangs ? -1 : 1 }];

  return (
    <View style={[styles[placement], { transform }]}>
      <Svg width={width} height={bottom}>
        <Path d={outline} fill={color} />
      </Svg>
    </View>
  );
}

/** Stands still for those who have asked their phone for less motion. */
function useTick(): number {
  const [tick, setTick] = useState(0);
  useEffect(() => {
    let isShown = true;
    let frame = 0;
    const advance = () => {
      setTick(nextTick);
      frame = requestAnimationFrame(advance);
    };
    AccessibilityInfo.isReduceMotionEnabled().then((isReduced) => isShown && !isReduced && advance());
    return () => {
      isShown = false;
      cancelAnimationFrame(frame);
    };
  }, []);
  return tick;
}

const styles = createStyles({
  bottom: { position: 'absolute', bottom: 0 },
  top: { position: 'absolute', top: 0 },
});
