import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';
import { isOfChat } from './followMessage';
import { chatChannel, chatWriter } from './notificationPayload';

/**
 * The hosted chat service sends an Android phone data alone, of which the phone shows nothing by itself: the doctor would wait
 * for an answer that nobody knows of. Several messages of one chat are one notice.
 */
export async function showChatMessage({ title, body, data }: PushMessage): Promise<void> {
  if (device.os !== 'android' || title || body || !isOfChat(data)) return;
  const chat = chatChannel(data);
  await notices.remove(({ opens }) => chat !== undefined && chatChannel(Object(opens)) === chat);
  await notices.show('messages', { title: t('newMessageFromDoctor'), body: chatWriter(data), opens: data });
}
