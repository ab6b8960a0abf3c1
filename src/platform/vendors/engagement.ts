import * as vendor from 'clevertap-react-native';

import { quietly } from '#/platform/quietly';

type Values = Record<string, unknown>;

/** The hosted service that keeps a profile per user, receives events and shows in-app messages. */
export const engagement = {
  /** `level` 0 logs nothing, 3 everything. */
  setDebugLevel: (level: 0 | 3) => quietly(() => vendor.setDebugLevel(level)),
  reportNetwork: () => quietly(() => vendor.enableDeviceNetworkInfoReporting(true)),
  fetchSettings: () => quietly(() => vendor.fetchAndActivate()),

  // The vendor rewrites the dates of a record it is given, so it gets a copy.
  login: (profile: Values) => quietly(() => vendor.onUserLogin({ ...profile })),
  updateProfile: (fields: Values) => quietly(() => vendor.profileSet({ ...fields })),
  recordEvent: (name: string, props: Values) => quietly(() => vendor.recordEvent(name, { ...props })),

  /** The text of one profile field; null when there is none. */
  profileProperty: (name: string) =>
    answer<string>((done) =>
      vendor.profileGetProperty(name, (_, value: unknown) => done(typeof value === 'string' ? value : null)),
    ),

  /** When the service first saw an event; null when it never did. */
  firstSeen: (event: string) =>
    answer<Date>((done) =>
      vendor.getUserEventLog(event, (_, log: { firstTime?: number } | null) => {
        const seconds = log?.firstTime ?? 0;
        done(seconds > 0 ? new Date(seconds * 1000) : null);
      }),
    ),

  resumeInAppMessages: () => quietly(() => vendor.resumeInAppNotifications()),

  /** Calls with the values of a pressed in-app message button. Returns the end of the subscription. */
  onInAppButton(listener: (values: Values) => void): () => void {
    quietly(() => vendor.addListener(vendor.CleverTapInAppNotificationButtonTapped, listener));
    return () => {
      quietly(() => vendor.removeListener(vendor.CleverTapInAppNotificationButtonTapped));
    };
  },
};

async function answer<T>(ask: (done: (value: T | null) => void) => void): Promise<T | null> {
  try {
    return await new Promise(ask);
  } catch {
    return null;
  }
}
