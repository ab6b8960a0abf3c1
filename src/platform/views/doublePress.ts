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

type Touch = { startTimeStamp: number; currentTimeStamp: number };

/** For how long a finger that is lifted now was down. */
export function heldFor(event: GestureResponderEvent): number {
  // Its types leave out what React Native itself tells a drag by.
  const { touchHistory } = event as { touchHistory?: { touchBank: (Touch | undefined)[] } };
  const touch = touchHistory?.touchBank[Number(event.nativeEvent.identifier)];
  return touch ? touch.currentTimeStamp - touch.startTimeStamp : 0;
}
