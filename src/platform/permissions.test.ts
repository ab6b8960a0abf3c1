// biome-ignore lint/correctness/useReactNativePlatformComponents: what Android is asked is what is tested
import { PermissionsAndroid, Platform } from 'react-native';

import { permissions } from './permissions';

jest.mock('expo-image-picker', () => ({}));
jest.mock('expo-notifications', () => ({ requestPermissionsAsync: jest.fn() }));

test.each([
  { version: 32, name: 'photos', asked: 'android.permission.READ_EXTERNAL_STORAGE' },
  { version: 33, name: 'photos', asked: undefined },
  { version: 32, name: 'storage', asked: 'android.permission.READ_EXTERNAL_STORAGE' },
  { version: 33, name: 'storage', asked: undefined },
] as const)('Android $version asks for $name', async ({ version, name, asked }) => {
  jest.replaceProperty(Platform, 'OS', 'android' as never);
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version as never);
  const request = jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('denied');
  expect(await permissions.ask(name)).toBe(asked === undefined);
  expect(request.mock.calls).toEqual(asked ? [[asked]] : []);
});

test('a question that itself fails keeps the camera shut, and lets the user pick a document', async () => {
  jest.replaceProperty(Platform, 'OS', 'android' as never);
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(32 as never);
  jest.spyOn(PermissionsAndroid, 'request').mockRejectedValue(new Error('Not attached to an activity'));
  expect([await permissions.ask('camera'), await permissions.ask('storage')]).toEqual([false, true]);
});
