// biome-ignore lint/correctness/useReactNativePlatformComponents: used on Android only
import { PermissionsAndroid, Platform } from 'react-native';

import { checkMicPermission } from './microphone';

test.each([
  ['granted', 'never_ask_again', 'granted'],
  ['denied', 'granted', 'blocked'],
] as const)('Android: microphone %s, phone calls %s: %s', async (microphone, calls, expected) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  jest.spyOn(PermissionsAndroid, 'requestMultiple').mockResolvedValue({
    'android.permission.RECORD_AUDIO': microphone,
    'android.permission.READ_PHONE_STATE': calls,
  } as Awaited<ReturnType<typeof PermissionsAndroid.requestMultiple>>);
  expect(await checkMicPermission()).toBe(expected);
});
