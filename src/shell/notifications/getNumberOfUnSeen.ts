import { getNotification } from '#/core/endpoints';
import { setBadge } from '#/platform/badge';

/** Counts the notifications that the user has not seen, and puts the number on the app's icon. */
export async function getNumberOfUnSeen(withoutTips = false): Promise<number> {
  const { code, responseHeaders } = await getNotification({
    status: 0,
    ...(withoutTips && { type: { neq: 'clevertap_notification' } }),
  });
  if (code !== 200 || !responseHeaders) return 0;
  const count = Number(responseHeaders['x-pagination-total-count']) || 0;
  setBadge(count);
  return count;
}
