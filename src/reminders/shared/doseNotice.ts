import dayjs from 'dayjs';

import { medicineName } from '#/core/medicine/medicineName';
import { HOURS_TO_BE_DUE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { formatDate, isoDay, namedDay, recentTime } from '#/core/utils/dates';
import { takerName } from '#/phr/shared/shortName';
import { answeredOf, endOf, NEAR, readAnswers } from '../answers';
import { alarmsOf } from '../drugs/alarmsOf';
import { knownReminder } from '../readReminders';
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

  const doses = reminder ? alarmsOf(reminder, at) : [];
  const near = doses.filter((dose) => Math.abs(dose.at.diff(at)) < NEAR).map(({ key }) => key);
  const answered = answeredOf(reminderId);
  // Its alarm may have been moved since.
  const same = answered.find((one) => near.includes(one.key) || Math.abs(one.at - sentAt) < NEAR);
  if (same) {
    const text = t(same.isDone ? 'doseIsRecorded' : 'skipped');
    return { text, body: medicine, hour: recentTime(dayjs(same.at), now), isSettled: true };
  }
  // Another phone may have moved it, and this one not have read so: it is rather the dose of that day which is nearest.
  const [nearest] = doses
    .filter((dose) => near.length === 0 && dose.at.isSame(at, 'day'))
    .sort((one, other) => Math.abs(one.at.diff(at)) - Math.abs(other.at.diff(at)));
  const earlier = answered.find((one) => one.isDone && one.key === nearest?.key);
  if (reminder && earlier)
    return { text: medicine, body: t('takenBefore', recentTime(dayjs(earlier.at), now)), hour };
  const isLate = now.diff(at, 'hours', true) >= HOURS_TO_BE_DUE;
  const soon = soonAfterRecorded(reminderId, sentAt);
  if (isLate) return { text: medicine, body: doseText(t('wasDoseTaken'), soon), hour };
  // Tomorrow it is silent, and many take a medicine for life only when it rings.
  const lastDay = reminder?.end_date;
  const isLast = lastDay && isoDay(lastDay) === isoDay(at);
  const until = isLast && t('courseUntil', formatDate(lastDay, 'D MMMM YYYY'));
  return { text: doseText(whose, title), body: doseText(body, until, soon), hour };
}
