import { QVBridge } from '#/bridge/QVBridge';
import { currentMember } from '#/core/session/currentMember';
import { onPhoneClock } from '#/core/session/serverClock';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { notices } from '#/platform/notices';
import { storage } from '#/platform/storage/fastStore';
import type { PushMessage } from '#/platform/vendors/push';
import { alarmRang, tellsOf } from '#/reminders/answers';
import { readReminders } from '#/reminders/readReminders';
import { alarmsGoByThisClock } from '#/reminders/shared/alarmsClock';
import { type DoseMessage, doseNotice, doseOf } from '#/reminders/shared/doseNotice';
import { unwrapped } from './notificationPayload';

const WAIT = 100;
/** Nobody's insulin waits longer for a slow line. */
const WAIT_FOR_NAME = 5000;
/** After some months Android hands an app no more messages. Who goes by the bell alone, and wipes it away, never opens it. */
const MAY_STAY_CLOSED = 45 * 24 * 3_600_000;

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * Another phone may have set, moved or prolonged it since this one last read them, and the message says neither whose nor
 * which dose.
 */
export async function noteRing(message: DoseMessage): Promise<void> {
  // The phone may stop the app while it waits.
  alarmRang(message.reminderId, message.sentAt ?? Date.now());
  const { isInTime, isLastDay } = doseOf(message);
  if (isInTime) alarmsGoByThisClock();
  if (currentMember() && (!isInTime || isLastDay))
    await Promise.race([readReminders(), pause(WAIT_FOR_NAME)]);
}

/**
 * Shows a drug reminder that came while the app was closed, in place of the phone's own notice of it and of yesterday's.
 * No other goes: several drugs are taken at the same hour.
 */
export async function showDrugReminder({ data, ...message }: PushMessage): Promise<void> {
  if (device.os !== 'android' || !JSON.stringify(data).includes('drugReminder')) return;
  await pause(WAIT);
  const { title, body } = data;
  const sentAt = message.sentAt && onPhoneClock(message.sentAt);
  const reminderId = unwrapped(data).qvo_drug_reminder_id;
  await notices.remove((one) => (one.title === title && one.body === body) || tellsOf(reminderId, one.opens));
  const dose = { title, body, reminderId, sentAt };
  await noteRing(dose);
  const notice = doseNotice(dose);
  const isForgotten = Date.now() - (storage.getNumber('dosesAsked') ?? Date.now()) > MAY_STAY_CLOSED;
  const lines = [doseText(notice.body, notice.hour), isForgotten && t('openOrAlarmsStop')];
  await QVBridge.sendDrugReminderNotification(notice.text, lines.filter(Boolean).join('\n'), isRTL(), {
    ...(sentAt && { sentAt: `${sentAt}` }),
    ...data,
  });
}
