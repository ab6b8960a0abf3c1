import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';
import { isOfChat } from './followMessage';
import { notificationPayload, unwrapped } from './notificationPayload';

/** Calls and chats send an Android phone data alone, of which it shows nothing by itself. */
export async function showDoctorsMessage({ title, body, data }: PushMessage): Promise<void> {
  if (device.os !== 'android' || title || body) return;
  const isCall = notificationPayload(unwrapped(data)).redirect_to === 'voipCall';
  if (!isCall && !isOfChat(data)) return;
  await notices.show('messages', { title: t(isCall ? 'voip_title' : 'newMessageFromDoctor'), opens: data });
}
