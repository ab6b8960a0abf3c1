import { setBadgeCountAsync } from 'expo-notifications';

import { device } from './device';
import { quietly } from './quietly';

/** The number on the app's icon. Android counts for itself. */
export function setBadge(count: number): void {
  if (device.os === 'ios') quietly(() => setBadgeCountAsync(count));
}
