import {
  getTrackingPermissionsAsync,
  isAvailable,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency';

import { quietly } from '#/platform/quietly';

export type TrackingStatus = 'authorized' | 'unavailable' | 'not-determined' | 'denied';

/** iOS asks the user before an app may recognise them in other apps. */
export const trackingPermission = {
  async status(): Promise<TrackingStatus> {
    if (!isAvailable()) return 'unavailable';
    const answer = await getTrackingPermissionsAsync().catch(() => null);
    if (!answer || answer.status === 'undetermined') return 'not-determined';
    return answer.granted ? 'authorized' : 'denied';
  },
  /** Settles when the user has answered. */
  request: (): Promise<void> => quietly(requestTrackingPermissionsAsync),
};
