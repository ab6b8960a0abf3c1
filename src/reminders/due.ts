import type { Dayjs } from 'dayjs';

import type { Dose } from '#/core/medicine/doses';
import { HOURS_TO_ANSWER_EARLY } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { convertTo12, formatDate, isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { type Answers, endOf } from './answers';

/** A dose or a feeding of one day. */
export type Alarm = Dose<{ key: string; reminderId: number; name: string; amount?: string }>;

type Asking = {
  now: Dayjs;
  /** For so long after its time. */
  hours: number;
  answers: Answers;
  /** The reminder whose notice was pressed is asked about first, and all day. */
  noticedId?: number | string;
};

/** The one to ask about, or else the next to come, those that were answered of late, and the last one once it is too old for either. */
export function lookAt(alarms: Alarm[], { now, hours, answers, noticedId }: Asking) {
  const isNoticed = ({ reminderId }: Alarm) => isSameId(reminderId, noticedId);
  const isLate = ({ at }: Alarm) => now.diff(at, 'hours', true) >= hours;
  const isRecent = (alarm: Alarm) => !isLate(alarm) || (isNoticed(alarm) && alarm.day === isoDay(now));
  const isSet = ({ at, reminderId }: Alarm) =>
    at.valueOf() > (answers[reminderId]?.at ?? 0) && !(at.valueOf() > Number(answers[endOf(reminderId)]?.at));

  const recent = alarms.filter(isRecent).sort((one, other) => one.at.diff(other.at));
  // Who has given the dose of noon is not asked for that of the morning, and gives no second one.
  const isOvertaken = ({ reminderId, at }: Alarm) =>
    alarms.some((other) => other.reminderId === reminderId && other.at.isAfter(at) && answers[other.key]);
  const open = recent.filter((alarm) => !answers[alarm.key] && isSet(alarm) && !isOvertaken(alarm));
  const past = open.filter(({ at }) => !at.isAfter(now));
  const due = past.findLast(isNoticed) ?? past.at(-1);
  const shown = due ?? open[0];
  const last = alarms.findLast((alarm) => !alarm.at.isAfter(now) && (answers[alarm.key] || isSet(alarm)));
  return {
    shown,
    isDue: due !== undefined,
    isLate: due !== undefined && isLate(due),
    canAnswer: shown && shown.at.diff(now, 'hours', true) <= HOURS_TO_ANSWER_EARLY,
    answered: recent.filter(({ key }) => answers[key]).reverse(),
    // An alarm that another phone has set may not have rung by then.
    last: last && answers[last.reminderId] && !isRecent(last) ? last : undefined,
  };
}

export const hourOf = ({ at }: Alarm): string => convertTo12(at.format('HH:mm'), true);

/** Its day and hour. */
export const whenOf = (alarm: Alarm, now: Dayjs): string =>
  alarm.day === isoDay(now)
    ? t('todayAtHour', hourOf(alarm))
    : doseText(formatDate(alarm.day, 'dddd D MMMM'), hourOf(alarm));
