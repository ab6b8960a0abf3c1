import { getNotification } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updateNotificationCenterCount } from '#/core/store/actions';
import { setBadge } from '#/platform/badge';

/** Counts the member's unread notifications, for the bell and the app's icon. */
export async function countNotifications(): Promise<void> {
  if (!currentMember()) return;
  const { code, data } = await getNotification({ filter: { status: 0 } });
  if (code !== 200 || !data) return;
  Constants.store?.dispatch(updateNotificationCenterCount(data.length));
  setBadge(data.length);
}
