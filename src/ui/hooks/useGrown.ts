import { useWindowDimensions } from 'react-native';

/** So many points at the usual size of texts, and more where they are larger: for what must hold a word. */
export const useGrown = (points: number): number => points * useWindowDimensions().fontScale;
