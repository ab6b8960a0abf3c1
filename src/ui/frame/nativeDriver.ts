import { Platform } from 'react-native';

/** Phones run animations apart from the app's code; a browser can't. */
export const nativeDriver = Platform.OS !== 'web';
