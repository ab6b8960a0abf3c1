import { getNotification } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updateNotificationCenterCount } from '#/core/store/actions';
import { setBadge } from '#/platform/badge';

/** Counts the member's unread notifications, for the bell and the app's icon. */
export async function countNotifications(): Promise<void> {
  if (!currentMember()) return;
  const { code, data, responseHeaders } = await getNotification({ filter: { status: 0 } });
  if (code !== 200 || !data) return;
  // The answer itself holds only the first page.
  const count = Number(responseHeaders?.['x-pagination-total-count']) || data.length;
  Constants.store?.dispatch(updateNotificationCenterCount(count));
  setBadge(count);
}
