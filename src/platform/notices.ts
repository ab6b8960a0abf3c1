import {
  AndroidAudioUsage,
  AndroidImportance,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  dismissNotificationAsync,
  getLastNotificationResponse,
  getPresentedNotificationsAsync,
  type NotificationChannelInput,
  type NotificationRequest,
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
  calls: { ar: 'مكالمات الأطباء', en: "Doctors' calls" },
};

/** How it calls, where a short sound is not enough. An Android phone never changes that of a channel which it has. */
const sounds: { [Channel in NoticeChannel]?: Partial<NotificationChannelInput> } = {
  // A dose is due on a muted phone, too, where only alarms make a sound.
  drugReminders: { audioAttributes: { usage: AndroidAudioUsage.ALARM } },
  // The doctor waits for whoever has the phone in a pocket, and nothing else of the closed app would go on ringing.
  calls: {
    audioAttributes: { usage: AndroidAudioUsage.NOTIFICATION_RINGTONE },
    sound: 'doctors_call.wav',
    vibrationPattern: Array(27).fill(1000),
  },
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
      // The taps on push messages come here too, and the vendor's package tells of those.
      const opens = notification.request.content.data?.opens;
      if (!opens || typeof opens !== 'object') return;
      clearLastNotificationResponse();
      listener(opens as Record<string, string>);
    };
    const first = getLastNotificationResponse();
    if (first) tell(first);
    const subscription = addNotificationResponseReceivedListener(tell);
    return () => subscription.remove();
  },

  /** When an iPhone has shown the push message that was tapped last, if that is meant. It is told once. */
  shownAt(isMeant: (opens: unknown) => boolean): number | undefined {
    const tapped = getLastNotificationResponse()?.notification;
    if (Platform.OS !== 'ios' || !tapped || !isMeant(opensOf(tapped.request))) return undefined;
    clearLastNotificationResponse();
    return tapped.date * 1000;
  },

  /** Takes those that are meant out of the list. An iPhone shows the messages themselves, with all that they carry. */
  remove: (
    isMeant: (notice: { title?: unknown; body?: unknown; opens?: unknown }) => boolean,
  ): Promise<void> =>
    quietly(async () => {
      for (const { request } of await getPresentedNotificationsAsync()) {
        const { content, identifier } = request;
        if (isMeant({ ...content, opens: opensOf(request) })) await dismissNotificationAsync(identifier);
      }
    }),
};

const opensOf = ({ content, trigger }: NotificationRequest): unknown =>
  content.data?.opens ?? (trigger && 'payload' in trigger && trigger.payload);

async function openChannel(channel: NoticeChannel): Promise<void> {
  if (Platform.OS !== 'android') return;
  await setNotificationChannelAsync(channel, {
    name: channels[channel][languageCode()],
    importance: AndroidImportance.HIGH,
    // Who can't hear has nothing else, nor who has the phone in a pocket.
    enableVibrate: true,
    vibrationPattern: [0, 600, 300, 600, 300, 600],
    ...sounds[channel],
  });
}
