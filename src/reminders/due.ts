import type { Dayjs } from 'dayjs';

import type { Dose } from '#/core/medicine/doses';
import { HOURS_TO_ANSWER_EARLY } from '#/core/settings/medicalFigures';
import { isoDay } from '#/core/time/dates';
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
  /** It can be answered from the morning on: babies are fed early. */
  isFreeInTime?: boolean;
};

/** The one to ask about, or else the next to come, and those that were answered of late. */
export function lookAt(alarms: Alarm[], { now, hours, answers, noticedId, isFreeInTime }: Asking) {
  const isNoticed = ({ reminderId }: Alarm) => isSameId(reminderId, noticedId);
  const isRecent = (alarm: Alarm) =>
    now.diff(alarm.at, 'hours', true) < hours || (isNoticed(alarm) && alarm.day === isoDay(now));
  const isSet = ({ at, reminderId }: Alarm) =>
    at.valueOf() > (answers[reminderId]?.at ?? 0) && !(at.valueOf() > Number(answers[endOf(reminderId)]?.at));

  const recent = alarms.filter(isRecent).sort((one, other) => one.at.diff(other.at));
  const open = recent.filter((alarm) => !answers[alarm.key] && isSet(alarm));
  const past = open.filter(({ at }) => !at.isAfter(now));
  const due = past.findLast(isNoticed) ?? past.at(-1);
  const shown = due ?? open[0];
  return {
    shown,
    isDue: due !== undefined,
    canAnswer:
      shown &&
      (shown.at.diff(now, 'hours', true) <= HOURS_TO_ANSWER_EARLY ||
        (isFreeInTime && shown.day === isoDay(now))),
    answered: recent.filter(({ key }) => answers[key]).reverse(),
  };
}
