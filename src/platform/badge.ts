import { setBadgeCountAsync } from 'expo-notifications';

import { device } from './device';

/** The number on the app's icon. Android counts for itself. */
export function setBadge(count: number): void {
  if (device.os === 'ios') setBadgeCountAsync(count).catch(() => {});
}
