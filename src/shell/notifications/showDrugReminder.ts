import { QVBridge } from '#/bridge/QVBridge';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';

const WAIT = 100;

/**
 * Shows a drug reminder that came while the app was closed. The phone's own notice of it goes, and no other: several
 * drugs are taken at the same hour.
 */
export async function showDrugReminder({ data }: PushMessage): Promise<void> {
  if (device.os !== 'android' || !JSON.stringify(data).includes('drugReminder')) return;
  await new Promise((resolve) => setTimeout(resolve, WAIT));
  const { title, body } = data;
  await notices.remove({ title, body });
  // The phone may stop the app as soon as this has settled.
  await QVBridge.sendDrugReminderNotification(title, body, isRTL(), data);
}
