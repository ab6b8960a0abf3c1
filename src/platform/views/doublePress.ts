import type { GestureResponderEvent } from 'react-native';

const FINGER_WIDTH = 40;

type Place = { pageX?: number; pageY?: number };

let last: Place = {};

/** Whether a finger presses where it has pressed before. A screen reader tells no place, and may do so. */
export function isPressedAgain({ nativeEvent }: GestureResponderEvent): boolean {
  const { pageX, pageY }: Place = nativeEvent;
  const isNear = (one = 0, other = 0) => Math.abs(one - other) < FINGER_WIDTH;
  const isAgain = pageX === undefined || (isNear(pageX, last.pageX) && isNear(pageY, last.pageY));
  last = { pageX, pageY };
  return isAgain;
}
