import { preferencesClearAll } from '@react-native-firebase/app';
import * as messaging from '@react-native-firebase/messaging';

import { push } from './push';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: jest.fn(),
  getToken: jest.fn(async () => 'token'),
  deleteToken: jest.fn(),
}));
jest.mock('@react-native-firebase/app', () => ({ preferencesClearAll: jest.fn(async () => {}) }));
jest.mock('expo-notifications', () => ({}));
jest.mock('./firebase', () => ({
  hasFirebase: () => true,
  tellFirebase: async (call: () => Promise<void>) => call().catch(() => {}),
}));

test('a token that an offline logout could not delete goes before the next member gets one, with what it brought', async () => {
  const remove = jest.mocked(messaging.deleteToken);
  remove.mockRejectedValueOnce(new Error('Offline')).mockRejectedValueOnce(new Error('Offline'));
  await push.deleteToken();
  expect(await push.getToken()).toBeNull();
  expect(preferencesClearAll).not.toHaveBeenCalled();
  expect(await Promise.all([push.getToken(), push.getToken()])).toEqual(['token', 'token']);
  expect(await push.getToken()).toBe('token');
  expect(remove).toHaveBeenCalledTimes(3);
  expect(preferencesClearAll).toHaveBeenCalledTimes(1);
});
