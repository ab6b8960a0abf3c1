import {
  AndroidImportance,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  dismissNotificationAsync,
  getLastNotificationResponse,
  getPresentedNotificationsAsync,
  type NotificationResponse,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
} from 'expo-notifications';
import { Platform } from 'react-native';

import { languageCode } from './language';
import { quietly } from './quietly';

/** `opens` goes to whoever waits for a tap. */
export type Notice = { title?: string; body?: string; opens?: Record<string, string> };
export type NoticeChannel = keyof typeof channels;

/** The kinds of notices that an Android user can silence one by one, with their names in the phone's settings. */
const channels = {
  // firebase.json sends the push messages here.
  messages: { ar: 'الرسائل والتنبيهات', en: 'Messages and alerts' },
  drugReminders: { ar: 'تذكير بمواعيد الدواء', en: 'Medicine reminders' },
};

/** The app's entries in the phone's list of notifications. */
export const notices = {
  /** A push message that finds no channel goes to one that never shows on top of the screen. */
  prepare: (): Promise<void> => quietly(() => openChannel('messages')),

  /** Shows it now. The phone shows none while the app is in front. */
  show: (channel: NoticeChannel, { opens, ...texts }: Notice): Promise<void> =>
    quietly(async () => {
      await openChannel(channel);
      await scheduleNotificationAsync({
        content: { ...texts, data: { opens } },
        trigger: { channelId: channel },
      });
    }),

  /** Tells which of these notices is tapped, the one that started the app among them. */
  onTap(listener: (opens: Record<string, string>) => void): () => void {
    const tell = ({ notification }: NotificationResponse) => {
      clearLastNotificationResponse();
      // The taps on push messages come here too, and the vendor's package tells of those.
      const opens = notification.request.content.data?.opens;
      if (opens && typeof opens === 'object') listener(opens as Record<string, string>);
    };
    const first = getLastNotificationResponse();
    if (first) tell(first);
    const subscription = addNotificationResponseReceivedListener(tell);
    return () => subscription.remove();
  },

  /** Takes those that say exactly this out of the list. */
  remove: ({ title, body }: Omit<Notice, 'opens'>): Promise<void> =>
    quietly(async () => {
      for (const { request } of await getPresentedNotificationsAsync()) {
        const { content, identifier } = request;
        if (content.title === title && content.body === body) await dismissNotificationAsync(identifier);
      }
    }),
};

async function openChannel(channel: NoticeChannel): Promise<void> {
  if (Platform.OS !== 'android') return;
  const name = channels[channel][languageCode()];
  await setNotificationChannelAsync(channel, { name, importance: AndroidImportance.HIGH });
}
