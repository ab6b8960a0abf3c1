import dayjs from 'dayjs';

import { medicineName } from '#/core/medicine/medicineName';
import { HOURS_TO_BE_DUE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { formatDate, isoDay, namedDay, recentTime } from '#/core/utils/dates';
import { takerName } from '#/phr/shared/shortName';
import { answeredOf, endOf, knownReminder, NEAR, readAnswers } from '../answers';
import { alarmsOf } from '../drugs/alarmsOf';
import type { Alarm } from '../due';
import { soonAfterRecorded } from '../recordedLate';

export type DoseMessage = { title?: string; body?: string; reminderId: unknown; sentAt?: number };
/** Of one that `isSettled` nothing is to be taken. */
type Notice = { text: string; body?: string; hour: string; isSettled?: boolean };

/**
 * What the message of a dose says by now, and whose dose it is. Its server sends it at the dose's hour, knows nothing of
 * the answers on this phone, and a line that was away brings the insulin of last night in the morning.
 */
export function doseNotice(
  { title, body, reminderId, sentAt = Date.now() }: DoseMessage,
  now = dayjs(),
): Notice {
  const reminder = knownReminder(reminderId);
  const whose = takerName(reminder?.phr_id);
  const medicine = doseText(whose, reminder ? medicineName(reminder) : title);
  const at = dayjs(sentAt);
  const hour = recentTime(at, now);

  // The servers know only the last day of a prescribed course, and ring at its later hours too. On another day, another
  // phone lets it go on.
  const end = readAnswers('drugReminders')[endOf(reminderId)]?.at;
  if (end && sentAt > end + NEAR && at.isSame(end, 'day'))
    return { text: t('alarmHasEnded', medicine, namedDay(end)), hour, isSettled: true };

  const answered = answeredOf(reminderId);
  const isNear = (time?: { valueOf(): number }) => Math.abs(Number(time) - sentAt) < NEAR;
  const apart = (dose: Alarm) => Math.abs(dose.at.diff(at));
  const [dose] = reminder ? alarmsOf(reminder, at).sort((one, other) => apart(one) - apart(other)) : [];
  // Its alarm may have been moved since.
  const answer = answered.find((one) => isNear(one.at)) ?? answered.find(({ key }) => key === dose?.key);
  if (answer && (isNear(answer.at) || isNear(dose?.at))) {
    const text = t(answer.isDone ? 'doseIsRecorded' : 'skipped');
    return { text, body: medicine, hour: recentTime(dayjs(answer.at), now), isSettled: true };
  }
  // Another phone may have moved it, and this one not have read so: it is rather the dose of that day which is nearest.
  if (answer?.isDone && dose?.at.isSame(at, 'day'))
    return { text: medicine, body: t('takenBefore', recentTime(dayjs(answer.at), now)), hour };
  const isLate = now.diff(at, 'hours', true) >= HOURS_TO_BE_DUE;
  const soon = soonAfterRecorded(reminderId, sentAt);
  if (isLate) return { text: medicine, body: doseText(t('wasDoseTaken'), soon), hour };
  // Tomorrow it is silent, and many take a medicine for life only when it rings.
  const lastDay = reminder?.end_date;
  const isLast = lastDay && isoDay(lastDay) === isoDay(at);
  const until = isLast && t('courseUntil', formatDate(lastDay, 'D MMMM YYYY'));
  return { text: doseText(whose, title), body: doseText(body, until, soon), hour };
}
