import {
  getAnalytics,
  logEvent,
  resetAnalyticsData,
  setUserId,
  setUserProperties,
} from '@react-native-firebase/analytics';

import { tellFirebase } from './firebase';

export const analytics = {
  logEvent: (name: string, props: Record<string, unknown>) =>
    tellFirebase(() => logEvent(getAnalytics(), name, props)),
  setUserId: (id: string) => tellFirebase(() => setUserId(getAnalytics(), id)),
  setUserProperties: (props: Record<string, string>) =>
    tellFirebase(() => setUserProperties(getAnalytics(), props)),
  /** Forgets what the service holds of this device's user. */
  reset: () => tellFirebase(() => resetAnalyticsData(getAnalytics())),
};
