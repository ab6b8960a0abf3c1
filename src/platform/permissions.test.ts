// biome-ignore lint/correctness/useReactNativePlatformComponents: what Android is asked is what is tested
import { PermissionsAndroid, Platform } from 'react-native';

import { permissions } from './permissions';

jest.mock('expo-image-picker', () => ({}));

test.each([
  { version: 32, name: 'photos', asked: 'android.permission.READ_EXTERNAL_STORAGE' },
  { version: 33, name: 'photos', asked: 'android.permission.READ_MEDIA_IMAGES' },
  { version: 32, name: 'storage', asked: 'android.permission.READ_EXTERNAL_STORAGE' },
  { version: 33, name: 'storage', asked: undefined },
] as const)('Android $version asks for $name', async ({ version, name, asked }) => {
  jest.replaceProperty(Platform, 'OS', 'android' as never);
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version as never);
  const request = jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('denied');
  expect(await permissions.ask(name)).toBe(asked === undefined);
  expect(request.mock.calls).toEqual(asked ? [[asked]] : []);
});
