import { currentPosition } from '#/platform/place/position';
import type { Position } from '#/platform/place/positionAnswer';
import { askForPermission } from '#/ui/overlays/askFirst';

/** A parcel goes to where the phone is now, not to where it was this morning. */
const OLDEST_MS = 60_000;

/** Where the phone is. `onRefused` hears when that is unknown for want of the permission. */
export async function myPosition(onRefused?: () => void): Promise<Position | undefined> {
  const answer = await currentPosition(OLDEST_MS);
  if (answer === 'refused') onRefused?.();
  return typeof answer === 'object' ? { latitude: answer.latitude, longitude: answer.longitude } : undefined;
}

export function offerLocationSettings(): void {
  askForPermission('locationAccess', 'PermissionSubTitleLocation');
}
