import { preferencesClearAll } from '@react-native-firebase/app';
import * as messaging from '@react-native-firebase/messaging';

import { push } from './push';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: jest.fn(),
  getToken: jest.fn(async () => 'token'),
  deleteToken: jest.fn(),
  isDeviceRegisteredForRemoteMessages: () => true,
  unregisterDeviceForRemoteMessages: jest.fn(),
  setBackgroundMessageHandler: jest.fn(),
  getInitialNotification: jest.fn(),
  onNotificationOpenedApp: jest.fn(),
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

test('a closed app that gets a message for a member who has left ends that, and shows nothing', async () => {
  const remove = jest.mocked(messaging.deleteToken).mockRejectedValueOnce(new Error('Offline'));
  const show = jest.fn();
  push.handleInBackground(show);
  const [[, receive]] = jest.mocked(messaging.setBackgroundMessageHandler).mock.calls as [[unknown, never]];
  const message = { data: { title: 'Metformin' } };
  await push.deleteToken();
  await (receive as (message: object) => Promise<void>)(message);
  expect([remove.mock.calls.length, show.mock.calls.length]).toEqual([2, 0]);
  await (receive as (message: object) => Promise<void>)(message);
  expect(show).toHaveBeenCalledTimes(1);
});

test('a tap is followed once, also when the phone tells of it in both ways, or again after a new start', async () => {
  const open = jest.fn();
  push.onTap(open);
  const tapped = jest.mocked(messaging.onNotificationOpenedApp).mock.lastCall?.[1] as (tap: object) => void;
  const [article, call] = ['article', 'call'].map((title) => ({ messageId: `0:${title}`, data: { title } }));
  const initial = async (message: object = {}) => {
    jest.mocked(messaging.getInitialNotification).mockResolvedValueOnce(message as never);
    return (await push.initial())?.data.title;
  };
  expect(await initial(article)).toBe('article');
  tapped(article as object);
  expect(open).not.toHaveBeenCalled();
  tapped(call as object);
  expect(open).toHaveBeenCalledTimes(1);
  expect(await initial(call)).toBeUndefined();
});
