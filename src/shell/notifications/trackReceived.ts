import { updateCounters } from '#/consultation/shared/updateCounters';
import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { campaignOf } from '#/shell/links/campaignOf';
import { unwrapped, withNestedFields } from './notificationPayload';

/** Reports a push message that has come. */
export async function trackReceived(data: Record<string, string>): Promise<void> {
  try {
    const fields = withNestedFields(unwrapped(data));
    if (fields.notification_target_name) await trackEvent('Notification Did Receive', campaignOf(fields));
    if (fields.notificationType !== 'userPostCallNotification') return;
    const ownPerson = await keyValue.get('mainPhrId');
    if (ownPerson) Constants.store?.dispatch(updateCounters(ownPerson));
  } catch {
    // The message is shown all the same.
  }
}
