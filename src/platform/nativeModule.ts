import { DeviceEventEmitter, NativeModules } from 'react-native';

/** A module that the phone's own half of the app brings along. Empty when this build has none of that name. */
export function nativeModule<Operations extends object>(name: string): Partial<Operations> {
  return NativeModules[name] ?? {};
}

/** Returns the end of the subscription. */
export function onNativeEvent(event: string, listener: (payload: unknown) => void): () => void {
  const subscription = DeviceEventEmitter.addListener(event, listener);
  return () => subscription.remove();
}
