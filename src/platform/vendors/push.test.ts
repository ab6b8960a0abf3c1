import { preferencesClearAll } from '@react-native-firebase/app';
import * as messaging from '@react-native-firebase/messaging';

import { keyValue } from '#/platform/storage/keyValue';
import { push } from './push';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: jest.fn(),
  getToken: jest.fn(async () => 'token'),
  deleteToken: jest.fn(),
  isDeviceRegisteredForRemoteMessages: () => true,
  unregisterDeviceForRemoteMessages: jest.fn(),
  setBackgroundMessageHandler: jest.fn(),
  onMessage: jest.fn(),
  getInitialNotification: jest.fn(async () => null),
  onNotificationOpenedApp: jest.fn(),
}));
jest.mock('@react-native-firebase/app', () => ({ preferencesClearAll: jest.fn(async () => {}) }));
jest.mock('expo-notifications', () => ({}));
jest.mock('./firebase', () => ({
  hasFirebase: () => true,
  tellFirebase: async (call: () => Promise<void>) => call().catch(() => {}),
}));

test('a token that an offline logout could not delete goes before the next member gets one, and what it brought at once', async () => {
  const remove = jest.mocked(messaging.deleteToken);
  remove.mockRejectedValueOnce(new Error('Offline')).mockRejectedValueOnce(new Error('Offline'));
  await push.deleteToken();
  expect(await push.getToken()).toBeNull();
  expect(preferencesClearAll).toHaveBeenCalledTimes(1);
  expect(await Promise.all([push.getToken(), push.getToken()])).toEqual(['token', 'token']);
  expect(await push.getToken()).toBe('token');
  expect(remove).toHaveBeenCalledTimes(3);
  // It went on bringing messages.
  expect(preferencesClearAll).toHaveBeenCalledTimes(2);
});

test('an iPhone’s stored copy goes with its token, or the next member would be registered with it', async () => {
  await keyValue.set('deviceToken', 'token');
  await push.deleteToken();
  expect(await keyValue.get('deviceToken')).toBeNull();
});

test.each([
  ['a closed', messaging.setBackgroundMessageHandler, push.handleInBackground],
  ['an open', messaging.onMessage, push.onMessage],
] as const)(
  '%s app that gets a message for a member who has left ends that, and shows nothing',
  async (_, on, listen) => {
    const remove = jest.mocked(messaging.deleteToken).mockClear().mockRejectedValueOnce(new Error('Offline'));
    const show = jest.fn();
    listen(show);
    const [[, receive]] = jest.mocked(on).mock.calls as unknown as [[unknown, never]];
    const message = { data: { title: 'Metformin' } };
    await push.deleteToken();
    await (receive as (message: object) => Promise<void>)(message);
    expect([remove.mock.calls.length, show.mock.calls.length]).toEqual([2, 0]);
    await (receive as (message: object) => Promise<void>)(message);
    expect(show).toHaveBeenCalledTimes(1);
  },
);

test.each([
  ['an iPhone’s text of seconds', '1798704000', 1_798_704_000_000],
  ['Android’s milliseconds', 1_798_704_000_000, 1_798_704_000_000],
  ['what is no time', 'soon', undefined],
])('the time at which a message was sent is read from %s', async (_, sentTime, sentAt) => {
  const show = jest.fn();
  push.onMessage(show);
  const receive = jest.mocked(messaging.onMessage).mock.lastCall?.[1] as (message: object) => Promise<void>;
  await receive({ sentTime });
  expect(show).toHaveBeenCalledWith(expect.objectContaining({ sentAt }));
});

test('a tap is followed once, in however many ways the phone tells of it, and after a restart by the app itself', async () => {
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
  // An iPhone has kept the last one, and Android that of its start.
  expect([await initial(call), await initial(article)]).toEqual([undefined, undefined]);
});
