import dayjs from 'dayjs';

import { onPhoneClock } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { recentTime } from '#/core/utils/dates';
import { device } from '#/platform/device';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';
import { isOfChat } from './followMessage';
import { chatChannel, chatWriter, notificationPayload, unwrapped } from './notificationPayload';

const isOfCall = (data: unknown) => notificationPayload(unwrapped(Object(data))).redirect_to === 'voipCall';

/** It is over, or rings in the open app. */
export const endCallNotices = (): Promise<void> => notices.remove(({ opens }) => isOfCall(opens));

/**
 * A call and the hosted chat service send an Android phone data alone, of which the phone shows nothing by itself: the doctor
 * would wait for somebody who doesn't know of it. Several messages of one chat are one notice.
 */
export async function showDoctorsMessage({ title, body: text, data, sentAt }: PushMessage): Promise<void> {
  if (device.os !== 'android' || title || text) return;
  if (isOfCall(data)) {
    await endCallNotices();
    // It may come hours later, or lie there until the morning: so it says when he called, and never "now".
    const body = recentTime(dayjs(sentAt && onPhoneClock(sentAt)));
    await notices.show('calls', { title: t('callFromDoctor'), body, opens: data });
  } else if (isOfChat(data)) {
    const chat = chatChannel(data);
    await notices.remove(({ opens }) => chat !== undefined && chatChannel(Object(opens)) === chat);
    await notices.show('messages', { title: t('newMessageFromDoctor'), body: chatWriter(data), opens: data });
  }
}
