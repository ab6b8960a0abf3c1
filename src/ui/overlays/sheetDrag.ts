import { useState } from 'react';
import { Animated, PanResponder } from 'react-native';

import { nativeDriver } from '#/ui/frame/nativeDriver';
import { QVActionSheet } from './QVActionSheet';

const CLOSING_DISTANCE = 80;
const FLICK_DISTANCE = 40;
const FLICK_SPEED = 0.8;

/** Lets a finger pull the sheet down by its handle. Far or fast enough, it closes as by a tap beside it. */
export function useSheetDrag() {
  const [offset] = useState(() => new Animated.Value(0));
  const [responder] = useState(() => {
    const settle = () =>
      Animated.spring(offset, { toValue: 0, bounciness: 0, useNativeDriver: nativeDriver }).start();
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(dy, 0)),
      onPanResponderTerminationRequest: () => false,
      onPanResponderTerminate: settle,
      onPanResponderRelease: (_, { dy, vy }) => {
        if (dy > CLOSING_DISTANCE || (dy > FLICK_DISTANCE && vy > FLICK_SPEED)) QVActionSheet.hide(true);
        else settle();
      },
    });
  });
  return { offset, handlers: responder.panHandlers };
}
