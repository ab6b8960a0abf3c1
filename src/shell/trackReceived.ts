import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/constants';
import { keyValue } from '#/platform/keyValue';
import { unwrapped, withNestedFields } from './notificationPayload';
import { updateCounters } from './updateCounters';

/** Reports a push message that has come, and counts again what it may have changed. */
export async function trackReceived(data: Record<string, string>): Promise<void> {
  try {
    const fields = withNestedFields(unwrapped(data));
    const { notification_target_name, notification_target, notification_source } = fields;
    if (notification_target_name) {
      await trackEvent('Notification Did Receive', {
        ...(notification_target ? { Target: notification_target } : {}),
        ...(notification_source ? { Source: notification_source } : {}),
        Type: notification_target_name,
      });
    }
    if (fields.notificationType !== 'userPostCallNotification') return;
    const ownPerson = await keyValue.get('mainPhrId');
    if (ownPerson) Constants.store?.dispatch(updateCounters(ownPerson));
  } catch {
    // The message is shown all the same.
  }
}
