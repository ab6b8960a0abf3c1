import dayjs from 'dayjs';

import { goesByDay } from '#/core/medicine/byDay';
import { medicineName } from '#/core/medicine/medicineName';
import { HOURS_TO_BE_DUE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { formatDate, isoDay, namedDay, recentTime } from '#/core/utils/dates';
import { takerName } from '#/phr/shared/shortName';
import { sayLow } from '#/programmes/shared/lowReading';
import { answeredOf, endOf, knownReminder, NEAR, readAnswers } from '../answers';
import { alarmsOf } from '../drugs/alarmsOf';
import { longPause } from '../drugs/soonAgain';
import { asTheyStand, rangFor } from '../due';
import { cautionOf, sayRecorded } from '../recordedLate';

export type DoseMessage = { title?: string; body?: string; reminderId: unknown; sentAt?: number };
/** Of one that `isSettled` nothing is to be taken. */
type Notice = { text: string; body?: string; hour: string; isSettled?: boolean };

/** The dose of which a message tells, and whether it came at its hour and on the last day, as far as this phone has read. */
export function doseOf({ reminderId, sentAt = Date.now() }: DoseMessage) {
  const reminder = knownReminder(reminderId);
  const dose = reminder && rangFor(alarmsOf(reminder, dayjs(sentAt)), sentAt);
  const isInTime = dose !== undefined && Math.abs(dose.at.valueOf() - sentAt) < NEAR;
  const isLastDay = Boolean(reminder?.end_date) && isoDay(reminder?.end_date) === isoDay(sentAt);
  return { reminder, dose, isInTime, isLastDay };
}

/**
 * What the message of a dose says by now, and whose dose it is. Its server sends it at the dose's hour, knows nothing of
 * the answers on this phone, and a line that was away brings the insulin of last night in the morning.
 */
export function doseNotice(message: DoseMessage, now = dayjs()): Notice {
  const { title, body, reminderId, sentAt = Date.now() } = message;
  const { reminder, dose, isInTime, isLastDay } = doseOf({ reminderId, sentAt });
  const whose = takerName(reminder?.phr_id);
  const [asRang] = dose ? asTheyStand([dose]) : [];
  const medicine = asRang?.name ?? doseText(whose, reminder ? medicineName(reminder) : title);
  const at = dayjs(sentAt);
  const hour = recentTime(at, now);

  // The servers know only the last day of a prescribed course, and ring at its later hours too. On another day, another
  // phone lets it go on.
  const end = readAnswers('drugReminders')[endOf(reminderId)]?.at;
  if (end && sentAt > end + NEAR && at.isSame(end, 'day'))
    return { text: t('alarmHasEnded', medicine, namedDay(end)), hour, isSettled: true };

  const answered = answeredOf(reminderId);
  // Its alarm may have been moved since.
  const ofHour = answered.find((one) => Math.abs(one.at - sentAt) < NEAR);
  const answer = ofHour ?? answered.find(({ key }) => key === dose?.key);
  if (answer && (ofHour || isInTime)) {
    const text = t(answer.isDone ? 'doseIsRecorded' : 'skipped');
    const body = doseText(medicine, sayRecorded(answer), answer.isDone && dose && longPause(dose));
    return { text, body, hour: recentTime(dayjs(answer.at), now), isSettled: true };
  }
  // Another phone may have moved it, and this one not have read so.
  if (answer?.isDone)
    return { text: medicine, body: t('takenBefore', recentTime(dayjs(answer.at), now)), hour };
  const isLate = now.diff(at, 'hours', true) >= HOURS_TO_BE_DUE;
  const soon = cautionOf(reminderId, sentAt, dose);
  const afterLow = (said: string) => [sayLow(reminder?.phr_id), said].filter(Boolean).join('\n');
  if (isLate) return { text: medicine, body: afterLow(doseText(t('wasDoseTaken'), soon)), hour };
  // Tomorrow it is silent, and many take a medicine for life only when it rings.
  const until = isLastDay && t('courseUntil', formatDate(at, 'D MMMM YYYY'));
  const setFor = dose && !isInTime && t('alarmSetFor', recentTime(dose.at, now));
  // Whoever takes by the bell alone would take Friday's tablets on each day that it rings. Another phone may have changed the
  // amount since, which the app reads anew.
  const ofDay = (/[(،,]/.test(dose?.amount ?? '') || goesByDay(dose?.amount)) && t('amountIsInApp');
  return { text: doseText(whose, title), body: afterLow(doseText(body, ofDay, setFor, until, soon)), hour };
}
