import { Platform } from 'react-native';

/** For a long column. In a browser's flex column, one new child has all the others laid out again. */
export const stacked = Platform.select<object>({ web: { display: 'block' } });

/**
 * For the views of a long list's rows, where nothing overlaps or is placed absolutely. A browser makes each view a
 * layer otherwise, and visits every layer in every frame of a flick.
 */
export const unlayered = Platform.select<object>({ web: { position: 'static', zIndex: 'auto' } });
