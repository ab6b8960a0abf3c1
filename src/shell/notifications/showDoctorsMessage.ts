import dayjs from 'dayjs';

import { patientIdOf } from '#/consultation/shared/consultationRecord';
import { consultationInfo, getCdmList } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import { wholeFamily } from '#/core/session/family';
import { onPhoneClock } from '#/core/session/serverClock';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { recentTime } from '#/core/utils/dates';
import { within } from '#/core/utils/within';
import { takerName } from '#/phr/shared/shortName';
import { device } from '#/platform/device';
import { notices } from '#/platform/notices';
import type { PushMessage } from '#/platform/vendors/push';
import { isOfChat } from './followMessage';
import { chatChannel, chatWriter, notificationPayload, unwrapped } from './notificationPayload';

const isOfCall = (data: unknown) => notificationPayload(unwrapped(Object(data))).redirect_to === 'voipCall';

/** It is over, or rings in the open app. */
export const endCallNotices = (): Promise<void> => notices.remove(({ opens }) => isOfCall(opens));

/** Nobody is woken at night by the ringing of a call from the evening. */
const LONGEST_CALL = 2 * 60_000;
/** His words wait no longer for a slow line. */
const WAIT_FOR_NAME = 5000;

/** A chat has the name of its consultation, or of a programme's group. */
async function patientOfChat(chat: string): Promise<PhrId | undefined> {
  if (!chat.startsWith('CDM')) {
    const { data } = await consultationInfo({ id: chat, expand: 'phr' });
    return data && patientIdOf(data);
  }
  const { data } = await getCdmList({ expand: 'chatService' });
  return data?.find(({ chatService }) => chatService?.group_id === chat)?.phr_id;
}

/** One doctor may write about two of a family, with a dose for each. */
export async function sayDoctorsMessage(message: Record<string, unknown>) {
  const chat = chatChannel(message);
  const isOfFamily = chat && wholeFamily().length > 1;
  const patient = isOfFamily ? await within(WAIT_FOR_NAME, patientOfChat(chat)) : undefined;
  return () => ({
    text: doseText(takerName(patient), t('newMessageFromDoctor')),
    body: chatWriter(message),
  });
}

/**
 * A call and the hosted chat service send an Android phone data alone, of which the phone shows nothing by itself: the doctor
 * would wait for somebody who doesn't know of it. Several messages of one chat are one notice.
 */
export async function showDoctorsMessage({ title, body: text, data, sentAt }: PushMessage): Promise<void> {
  if (device.os !== 'android' || title || text) return;
  if (isOfCall(data)) {
    await endCallNotices();
    // It may come hours later, or lie there until the morning: so it says when he called, and never "now".
    const calledAt = dayjs(sentAt && onPhoneClock(sentAt));
    const channel = dayjs().diff(calledAt) < LONGEST_CALL ? 'calls' : 'messages';
    await notices.show(channel, { title: t('callFromDoctor'), body: recentTime(calledAt), opens: data });
  } else if (isOfChat(data)) {
    const chat = chatChannel(data);
    const { text: title, body } = (await sayDoctorsMessage(data))();
    await notices.remove(({ opens }) => chat !== undefined && chatChannel(Object(opens)) === chat);
    await notices.show('messages', { title, body, opens: data });
  }
}
