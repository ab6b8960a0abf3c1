import { updateCounters } from '#/consultation/shared/updateCounters';
import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { campaignOf } from '#/shell/links/campaignOf';
import { unwrapped, withNestedFields } from './notificationPayload';

/** Reports a push message that has come. */
export const trackReceived = (data: Record<string, string>): Promise<void> =>
  // The message is shown all the same.
  quietly(async () => {
    const fields = withNestedFields(unwrapped(data));
    if (fields.notification_target_name) await trackEvent('Notification Did Receive', campaignOf(fields));
    if (fields.notificationType !== 'userPostCallNotification') return;
    const ownPerson = await keyValue.get('mainPhrId');
    if (ownPerson) Constants.store?.dispatch(updateCounters(ownPerson));
  });
