// biome-ignore lint/correctness/useReactNativePlatformComponents: used on Android only
import { Platform, ToastAndroid } from 'react-native';

export type SystemToast = (text: string, length: 'SHORT' | 'LONG') => void;

/** Only Android has one. */
export const systemToast: SystemToast | undefined =
  Platform.OS === 'android' ? (text, length) => ToastAndroid.show(text, ToastAndroid[length]) : undefined;
