import dayjs from 'dayjs';

import type { PhrId } from '#/core/records/health';
import type { KindOfMilk, LactationAlarm } from '#/core/records/reminders';
import { HOURS_TO_ASK_ABOUT_FEEDING } from '#/core/settings/medicalFigures';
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

/** `isNow` once its time has come. */
type DueFeeding = LactationAlarm & { isNow: boolean };

/** Of alarms in the order of the day, the last whose time has come, and else the next. None that is off or answered. */
export async function findNextFeeding(
  phrId: PhrId,
  alarms: readonly LactationAlarm[],
): Promise<DueFeeding | undefined> {
  const now = dayjs().locale('en');
  const today = isoDay(now);
  if ((await keyValue.get(ANSWERED_ON)) !== today) {
    await keyValue.remove(ANSWERED);
    await keyValue.set(ANSWERED_ON, today);
  }
  const answered = (await readAnswers(ANSWERED))[phrId] ?? '';
  const begin = now.subtract(HOURS_TO_ASK_ABOUT_FEEDING, 'hours');
  const earliest = isoDay(begin) === today ? begin.format('HH:mm:ss') : '';
  const open = alarms.filter(
    ({ status, time }) => Number(status) === 1 && time > answered && time > earliest,
  );
  const due = open.findLast(({ time }) => time <= now.format('HH:mm:ss'));
  const next = due ?? open[0];
  return next && { ...next, isNow: next === due };
}

export function settleFeeding(phrId: PhrId, { time }: LactationAlarm): Promise<void> {
  return addAnswer(ANSWERED, phrId, time);
}
