import type { GestureResponderEvent } from 'react-native';

/** A browser counts the clicks that follow each other in one place. */
export const isPressedAgain = ({ nativeEvent }: GestureResponderEvent) =>
  (nativeEvent as unknown as MouseEvent).detail > 1;

/** Its own count of the clicks begins with the button that goes down. */
export const heldFor = () => 0;
