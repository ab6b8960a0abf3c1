import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type GestureResponderEvent, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { useLatest } from '#/ui/hooks/useLatest';
import { followFingers, type Point, type Room, toggleZoom, WHOLE } from './zoomPlace';

const DOUBLE_TAP_MS = 300;
/** A finger that moves less has tapped. */
const TAP_DISTANCE = 10;
const SIDES = ['scale', 'x', 'y'] as const;

type Props = {
  children: ReactNode;
  /** Called after a tap that no second one has followed. */
  onTap?: () => void;
};

/** Two fingers enlarge the picture in it and one moves it; a double tap shows a close-up, or the whole again. */
export function ZoomView({ children, onTap }: Props) {
  const tap = useLatest(onTap);
  const [{ shown, handlers, forgetTap }] = useState(() => zoomGesture(tap));
  useEffect(() => forgetTap, [forgetTap]);
  const transform = [{ translateX: shown.x }, { translateY: shown.y }, { scale: shown.scale }];
  return (
    <View {...handlers} style={[styles.room, NO_BROWSER_ZOOM]}>
      <Animated.View style={[styles.whole, { transform }]}>{children}</Animated.View>
    </View>
  );
}

function zoomGesture(onTap: { readonly current: Props['onTap'] }) {
  const shown = { scale: new Animated.Value(1), x: new Animated.Value(0), y: new Animated.Value(0) };
  let place = WHOLE;
  let room: Room = { middle: { x: 0, y: 0 }, width: 0, height: 0 };
  let fingers: Point[] = [];
  let start: Point = { x: 0, y: 0 };
  let isTap = false;
  let lastTap = 0;
  let singleTap: ReturnType<typeof setTimeout> | undefined;
  const forgetTap = () => clearTimeout(singleTap);

  const handlers = {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,

    onResponderGrant(event: GestureResponderEvent) {
      forgetTap();
      event.currentTarget.measureInWindow((x, y, width, height) => {
        room = { middle: { x: x + width / 2, y: y + height / 2 }, width, height };
      });
      fingers = fingersOf(event);
      start = fingers[0] ?? start;
      isTap = true;
    },

    onResponderMove(event: GestureResponderEvent) {
      const before = fingers;
      fingers = fingersOf(event);
      isTap &&= fingers.every(({ x, y }) => Math.hypot(x - start.x, y - start.y) < TAP_DISTANCE);
      // A finger that comes or goes moves nothing by itself.
      if (fingers.length !== before.length) return;
      place = followFingers(place, before, fingers, room);
      for (const side of SIDES) shown[side].setValue(place[side]);
    },

    onResponderRelease() {
      if (!isTap) return;
      const isSecond = Date.now() - lastTap < DOUBLE_TAP_MS;
      lastTap = isSecond ? 0 : Date.now();
      if (!isSecond) {
        singleTap = setTimeout(() => onTap.current?.(), DOUBLE_TAP_MS);
        return;
      }
      place = toggleZoom(place, start, room);
      for (const side of SIDES) {
        const glide = { toValue: place[side], bounciness: 0, useNativeDriver: nativeDriver };
        Animated.spring(shown[side], glide).start();
      }
    },
  };
  return { shown, handlers, forgetTap };
}

function fingersOf({ nativeEvent }: GestureResponderEvent): Point[] {
  return nativeEvent.touches.map(({ pageX, pageY }) => ({ x: pageX, y: pageY }));
}

/** A browser would enlarge its page instead. */
const NO_BROWSER_ZOOM = { touchAction: 'none' } as ViewStyle;

const styles = createStyles({ room: { flex: 1, overflow: 'hidden' }, whole: { flex: 1 } });
