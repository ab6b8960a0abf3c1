import { useWindowDimensions } from 'react-native';

/** What a phone's margins take at most. */
const MARGINS = 40;

/**
 * So many points at the usual size of texts, and more where they are larger: for what must hold a word on a phone. In a
 * row that wraps it is the `flexBasis`: by a `minWidth` beside `flex: 1`, phones reckon the row too low, and what follows lies
 * over its last line.
 */
export function useGrown(points: number): number {
  const { width, fontScale } = useWindowDimensions();
  return Math.min(points * fontScale, width - MARGINS);
}
