import { Platform } from 'react-native';

/** For a long column. In a browser's flex column, one new child has all the others laid out again. */
export const stacked = Platform.select<object>({ web: { display: 'block' } });
