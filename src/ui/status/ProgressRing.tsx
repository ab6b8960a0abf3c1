import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { useEased } from '#/ui/hooks/useEased';

type Props = {
  size: number;
  thickness: number;
  /** The filled share, from 0 to 1. It glides to each new value. */
  share: number;
  /** Where it glides from when it is first shown. */
  from?: number;
  color: string;
  trackColor: string;
  testID?: string;
  /** Stands in its middle. */
  children?: ReactNode;
};

/** A ring that fills clockwise from its top. */
export function ProgressRing({ size, thickness, share, from, color, trackColor, testID, children }: Props) {
  const filled = Math.min(1, useEased(share, from));
  const middle = size / 2;
  const radius = middle - thickness / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: middle, cy: middle, r: radius, fill: 'none', strokeWidth: thickness };

  return (
    <View testID={testID} style={[styles.ring, { width: size, height: size }]}>
      <View aria-hidden style={[StyleSheet.absoluteFill, styles.fromTop]}>
        <Svg width={size} height={size}>
          <Circle {...circle} stroke={trackColor} />
          {filled > 0 && (
            <Circle
              {...circle}
              stroke={color}
              strokeLinecap="round"
              strokeDasharray={[length * filled, length]}
            />
          )}
        </Svg>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { alignItems: 'center', justifyContent: 'center' },
  fromTop: { transform: [{ rotate: '-90deg' }] },
});
