import { preferencesClearAll } from '@react-native-firebase/app';
import {
  deleteToken,
  getAPNSToken,
  getInitialNotification,
  getMessaging,
  getToken,
  isDeviceRegisteredForRemoteMessages,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  type RemoteMessage,
  registerDeviceForRemoteMessages,
  requestPermission,
  setBackgroundMessageHandler,
  subscribeToTopic,
  unregisterDeviceForRemoteMessages,
  unsubscribeFromTopic,
} from '@react-native-firebase/messaging';
import { dismissAllNotificationsAsync } from 'expo-notifications';
// biome-ignore lint/correctness/useReactNativePlatformComponents: used on Android only
import { PermissionsAndroid, Platform } from 'react-native';
import { joined } from '#/platform/joined';
import { quietly } from '#/platform/quietly';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { hasFirebase, tellFirebase } from './firebase';

export type PushMessage = { title?: string; body?: string; data: Record<string, string> };

const nothingToEnd = () => {};

/** The last member's token goes first. While that fails there is no token, or the next member would get their messages. */
async function currentToken(): Promise<string> {
  await oldTokenGone();
  const messaging = getMessaging();
  if (!isDeviceRegisteredForRemoteMessages(messaging)) await registerDeviceForRemoteMessages(messaging);
  return getToken(messaging);
}

const isOldTokenLeft = async () => Boolean(await keyValue.get('pushTokenToDelete'));

const oldTokenGone = joined(async () => {
  if (!(await isOldTokenLeft())) return;
  await deleteToken(getMessaging());
  // Until now that member's messages went on coming.
  await push.removeDelivered();
  await keyValue.remove('pushTokenToDelete');
});

/** The messages that the service sends to this phone. A build without the vendor's files gets none. */
export const push = {
  /** Asks once whether messages may be shown; later calls find the answer already given. */
  askPermission: (): Promise<void> =>
    tellFirebase(() =>
      Platform.OS === 'android'
        ? PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS')
        : requestPermission(getMessaging(), { provisional: true }),
    ),

  getToken: async (): Promise<string | null> => (hasFirebase() ? currentToken().catch(() => null) : null),
  /** An iPhone's token with Apple, for a service that sends to it directly. */
  getAPNSToken: async (): Promise<string | null> =>
    hasFirebase() ? getAPNSToken(getMessaging()).catch(() => null) : null,
  subscribe: (topic: string): Promise<void> => tellFirebase(() => subscribeToTopic(getMessaging(), topic)),
  unsubscribe: (topic: string): Promise<void> =>
    tellFirebase(() => unsubscribeFromTopic(getMessaging(), topic)),

  /** Has messages delivered to this phone, and tells its token now and whenever it changes. */
  register(onToken: (token: string) => void): () => void {
    if (!hasFirebase()) return nothingToEnd;
    quietly(async () => onToken(await currentToken()));
    return onTokenRefresh(getMessaging(), onToken);
  },

  /** The message whose tap started the app. */
  initial: async (): Promise<PushMessage | null> => {
    if (!hasFirebase()) return null;
    const message = await getInitialNotification(getMessaging()).catch(() => null);
    return message && isFresh(message) ? plainMessage(message) : null;
  },
  /** Messages that come while the app is open; the phone itself does not show these. */
  onMessage: (listener: (message: PushMessage) => void): (() => void) => listen(onMessage, listener),
  /** Messages that the user taps while the app is running behind others. */
  onTap: (listener: (message: PushMessage) => void): (() => void) =>
    hasFirebase()
      ? onNotificationOpenedApp(
          getMessaging(),
          (message) => void (isFresh(message) && listener(plainMessage(message))),
        )
      : nothingToEnd,

  /** Messages that come while no interface runs. Set by the entry, before anything is drawn. */
  handleInBackground(handler: (message: PushMessage) => Promise<void>): void {
    if (!hasFirebase()) return;
    setBackgroundMessageHandler(getMessaging(), async (message) => {
      // It is for a member who has left without a line. There is one now.
      if (await isOldTokenLeft()) await quietly(oldTokenGone);
      else await handler(plainMessage(message));
    });
  },

  /** Takes the app's messages out of the phone's list. */
  async removeDelivered(): Promise<void> {
    await quietly(dismissAllNotificationsAsync);
    // On Android the vendor's package keeps copies for a tap, in a store of settings. This app sets none of them.
    await tellFirebase(preferencesClearAll);
  },
  /** Whoever still sends to this phone reaches nobody. It gets another token when it is asked for one. */
  deleteToken: (): Promise<void> =>
    tellFirebase(async () => {
      await keyValue.set('pushTokenToDelete', 'yes');
      // An iPhone then takes no messages, whatever the servers still know.
      await quietly(() => unregisterDeviceForRemoteMessages(getMessaging()));
      await oldTokenGone();
    }),
  /** Rejects while the token of a member who has left can't be deleted. */
  oldTokenGone,
};

function listen(on: typeof onMessage, listener: (message: PushMessage) => void): () => void {
  return hasFirebase() ? on(getMessaging(), (message) => listener(plainMessage(message))) : nothingToEnd;
}

/** An iPhone tells of the tap that started the app in both ways, and once more when the app starts anew by itself. */
function isFresh({ messageId }: RemoteMessage): boolean {
  if (!messageId) return true;
  if (storage.getString('messageOpened') === messageId) return false;
  storage.set('messageOpened', messageId);
  return true;
}

function plainMessage({ notification, data = {} }: RemoteMessage): PushMessage {
  const texts = Object.entries(data).map(([key, value]) => [
    key,
    typeof value === 'string' ? value : JSON.stringify(value),
  ]);
  return { title: notification?.title, body: notification?.body, data: Object.fromEntries(texts) };
}
