import { QVBridge } from '#/bridge/QVBridge';
import { onPhoneClock } from '#/core/session/serverClock';
import { doseText } from '#/core/text/doseText';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';
import { alarmRang } from '#/reminders/answers';
import { doseNotice } from '#/reminders/shared/doseNotice';
import { unwrapped } from './notificationPayload';

const WAIT = 100;

/**
 * Shows a drug reminder that came while the app was closed. The phone's own notice of it goes, and no other: several
 * drugs are taken at the same hour.
 */
export async function showDrugReminder({ data, ...message }: PushMessage): Promise<void> {
  if (device.os !== 'android' || !JSON.stringify(data).includes('drugReminder')) return;
  await new Promise((resolve) => setTimeout(resolve, WAIT));
  const { title, body } = data;
  const sentAt = message.sentAt && onPhoneClock(message.sentAt);
  await notices.remove({ title, body });
  // The phone may stop the app as soon as this has settled.
  const reminderId = unwrapped(data).qvo_drug_reminder_id;
  alarmRang(reminderId, sentAt ?? Date.now());
  const notice = doseNotice({ title, body, reminderId, sentAt });
  await QVBridge.sendDrugReminderNotification(notice.text, doseText(notice.body, notice.hour), isRTL(), {
    ...(sentAt && { sentAt: `${sentAt}` }),
    ...data,
  });
}
