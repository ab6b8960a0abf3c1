import dayjs from 'dayjs';

import type { PhrId } from '#/core/records/health';
import type { KindOfMilk, LactationAlarm } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { keyValue } from '#/platform/storage/keyValue';
import { addAnswer, readAnswers } from '../answers';

/** By person, the time of the alarm that was answered last, and the day for which that holds. */
const ANSWERED = 'lactationReminder';
const ANSWERED_ON = 'lactationReminderDate';

export function kindText(kind?: KindOfMilk): string {
  return t(kind === 'bottle feeding' ? 'bottle_feeding' : 'normal_lactation');
}

/** Of alarms in the order of the day, the first that is on, still to come and not answered. */
export async function findNextFeeding(
  phrId: PhrId,
  alarms: readonly LactationAlarm[],
): Promise<LactationAlarm | undefined> {
  const now = dayjs().locale('en');
  const today = isoDay(now);
  if ((await keyValue.get(ANSWERED_ON)) !== today) {
    await keyValue.remove(ANSWERED);
    await keyValue.set(ANSWERED_ON, today);
  }
  const answered = (await readAnswers(ANSWERED))[phrId] ?? '00:00';
  return alarms.find(
    ({ status, time }) => Number(status) === 1 && time > now.format('HH:mm:ss') && time > answered,
  );
}

export function settleFeeding(phrId: PhrId, { time }: LactationAlarm): Promise<void> {
  return addAnswer(ANSWERED, phrId, time);
}
