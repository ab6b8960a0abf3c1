import type { GestureResponderEvent } from 'react-native';

/** A browser counts the clicks that follow each other in one place. */
export const isPressedAgain = ({ nativeEvent }: GestureResponderEvent) =>
  (nativeEvent as unknown as MouseEvent).detail > 1;
