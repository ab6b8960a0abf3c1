import { QVBridge } from '#/bridge/QVBridge';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { type PushMessage, push } from '#/platform/vendors/push';

const WAIT = 100;

/** Shows a drug reminder that came while the app was closed. The phone's own notice of it goes. */
export async function showDrugReminder({ data }: PushMessage): Promise<void> {
  if (device.os !== 'android' || !JSON.stringify(data).includes('drugReminder')) return;
  await new Promise((resolve) => setTimeout(resolve, WAIT));
  await push.removeDelivered();
  // The phone may stop the app as soon as this has settled.
  await QVBridge.sendDrugReminderNotification(data.title, data.body, isRTL());
}
