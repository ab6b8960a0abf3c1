import { useWindowDimensions } from 'react-native';

const LARGE_TEXTS = 1.5;

/** Whether buttons may stay below what scrolls. In large texts they would leave it no room, and scroll with it. */
export const usePinned = (): boolean => useWindowDimensions().fontScale < LARGE_TEXTS;
