import dayjs from 'dayjs';

import { QVBridge } from '#/bridge/QVBridge';
import { doseText } from '#/core/text/doseText';
import { timeOfDay } from '#/core/utils/dates';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';
import { whoseReminder } from '#/reminders/shared/whoseReminder';
import { unwrapped } from './notificationPayload';

const WAIT = 100;

/**
 * Shows a drug reminder that came while the app was closed. The phone's own notice of it goes, and no other: several
 * drugs are taken at the same hour. A line that was away brings the reminders of a whole day at once, so each says its hour.
 */
export async function showDrugReminder({ data, sentAt }: PushMessage): Promise<void> {
  if (device.os !== 'android' || !JSON.stringify(data).includes('drugReminder')) return;
  await new Promise((resolve) => setTimeout(resolve, WAIT));
  const { title, body } = data;
  await notices.remove({ title, body });
  // The phone may stop the app as soon as this has settled.
  const hour = sentAt !== undefined && timeOfDay(dayjs(sentAt));
  const named = doseText(whoseReminder(unwrapped(data).qvo_drug_reminder_id), title);
  await QVBridge.sendDrugReminderNotification(named, doseText(body, hour), isRTL(), data);
}
