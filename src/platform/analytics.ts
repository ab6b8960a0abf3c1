import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics';

import { quietly } from './quietly';

export const analytics = {
  logEvent: (name: string, props: Record<string, unknown>) =>
    quietly(() => logEvent(getAnalytics(), name, props)),
  setUserId: (id: string) => quietly(() => setUserId(getAnalytics(), id)),
  setUserProperties: (props: Record<string, string>) =>
    quietly(() => setUserProperties(getAnalytics(), props)),
  /** Forgets what the service holds of this device's user. */
  reset: () => quietly(() => resetAnalyticsData(getAnalytics())),
};
