import { t } from '#/core/text/translate';
import { permissions } from '#/platform/permissions';
import { currentPosition } from '#/platform/position';
import type { Position } from '#/platform/positionAnswer';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** A parcel goes to where the phone is now, not to where it was this morning. */
const OLDEST_MS = 60_000;

/** Where the phone is. `onRefused` hears when that is unknown for want of the permission. */
export async function myPosition(onRefused?: () => void): Promise<Position | undefined> {
  const answer = await currentPosition(OLDEST_MS);
  if (answer === 'refused') onRefused?.();
  return typeof answer === 'object' ? { latitude: answer.latitude, longitude: answer.longitude } : undefined;
}

export function offerLocationSettings(): void {
  QVAlert.show({
    title: t('locationAccess'),
    body: t('PermissionSubTitleLocation'),
    buttons: [
      {
        label: t('OpenSettings'),
        action(close) {
          close();
          permissions.openSettings();
        },
      },
      { label: t('cancel'), secondary: true, action: (close) => close() },
    ],
  });
}
