import type { GestureResponderEvent } from 'react-native';

const FINGER_WIDTH = 40;

type Place = { pageX?: number; pageY?: number };

let last: Place = {};

/** Whether a finger presses where it has pressed before. Nobody knows of a screen reader, which tells no place. */
export function isPressedAgain({ nativeEvent }: GestureResponderEvent): boolean | undefined {
  const { pageX, pageY }: Place = nativeEvent;
  const isNear = (one = 0, other = 0) => Math.abs(one - other) < FINGER_WIDTH;
  const isAgain = pageX === undefined ? undefined : isNear(pageX, last.pageX) && isNear(pageY, last.pageY);
  last = { pageX, pageY };
  return isAgain;
}
