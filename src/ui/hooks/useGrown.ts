import { useWindowDimensions } from 'react-native';

/** What a phone's margins take at most. */
const MARGINS = 40;

/**
 * So many points at the usual size of texts, and more where they are larger: for what must hold a word on a phone. What
 * takes the rest of a row has a `growsFrom` in its style.
 */
export function useGrown(points: number): number {
  const { width, fontScale } = useWindowDimensions();
  return Math.min(points * fontScale, width - MARGINS);
}
