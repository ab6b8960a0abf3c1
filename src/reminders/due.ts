import dayjs, { type Dayjs } from 'dayjs';

import type { Dose } from '#/core/medicine/doses';
import { HOURS_EARLY, HOURS_TO_BE_DUE } from '#/core/settings/medicalFigures';
import { hasArabic } from '#/core/text/asWritten';
import { doseText } from '#/core/text/doseText';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { convertTo12, isoDay, namedDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { isRTL } from '#/platform/language';
import { leftToRight } from '#/ui/text/leftToRight';
import { type Answers, endOf, NEAR, readAnswers } from './answers';

/** A dose or a feeding of one day. Its name says whose it is, unless that is the member. */
export type Alarm = Dose<{ key: string; reminderId: number; name: string; amount?: string }>;

type Asking = {
  now: Dayjs;
  /** For so long after its time. */
  hours: number;
  answers: Answers;
  /** The dose for which it rang is asked about first, however late, until the next one is due. */
  notice?: Notice;
};

/** One that was pressed. */
export type Notice = { reminderId: number | string; sentAt?: number; pressedAt?: number };

function noticedIn(alarms: Alarm[], { notice, now }: Asking): Alarm | undefined {
  const { reminderId, sentAt } = notice ?? {};
  // Abroad it may come by the clock at home, when no dose is due here. It doesn't ask about the one before.
  const hasRung = ({ at }: Alarm) =>
    sentAt === undefined ? !at.isAfter(now) : Math.abs(at.valueOf() - sentAt) < NEAR;
  return alarms.findLast((alarm) => isSameId(alarm.reminderId, reminderId) && hasRung(alarm));
}

const hoursSince = ({ at }: Alarm, { now }: Asking): number => now.diff(at, 'hours', true);

/** This phone may have read of an alarm only after it rang: then the dose `isNoticed`. */
function isSet({ at, key, reminderId }: Alarm, answers: Answers, isNoticed = false): boolean {
  const { at: since = 0, rang } = answers[reminderId] ?? {};
  const isAfter = at.valueOf() > since || rang?.[key] || isNoticed;
  return Boolean(isAfter) && !(at.valueOf() > Number(answers[endOf(reminderId)]?.at));
}

/** The doses of a medicine whose hour has come, with that hour, for `alarmWasSet`. */
export function whichRang(alarms: Alarm[]): Record<string, number> {
  const answers = readAnswers('drugReminders');
  const rang = atTheirHours(alarms, answers).filter(
    (alarm) => !alarm.at.isAfter(dayjs()) && isSet(alarm, answers),
  );
  return Object.fromEntries(rang.map(({ key, at }) => [key, at.valueOf()]));
}

/** What has rung or was answered was the dose of its hour then: the alarm may have been moved since. */
export const atTheirHours = (alarms: Alarm[], answers = readAnswers('drugReminders')): Alarm[] =>
  alarms.map((alarm) => {
    const { at: since = 0, rang } = answers[alarm.reminderId] ?? {};
    const answer = answers[alarm.key];
    // One that was moved to a later hour of the day rings again.
    const at = answer?.at ?? (alarm.at.valueOf() <= since && rang?.[alarm.key]);
    return at ? { ...alarm, at: dayjs(at), day: isoDay(at), name: answer?.name ?? alarm.name } : alarm;
  });

/**
 * What is due, or else what comes next, and what was answered of late. Several medicines of one hour are `shown` together,
 * so that nobody takes the first for all. What `isNear` may have been taken early. Nothing before that can be answered: a
 * second press would settle it, and its alarm would stay silent.
 */
export function lookAt(all: Alarm[], asking: Asking) {
  const { now, hours, answers, notice } = asking;
  const alarms = atTheirHours(all, answers);
  const noticed = noticedIn(alarms, asking);
  const recent = alarms
    .filter((alarm) => hoursSince(alarm, asking) < hours || alarm === noticed)
    .sort((one, other) => one.at.diff(other.at));
  // Who has given the dose of noon is not asked for that of the morning, and gives no second one.
  const isOvertaken = ({ reminderId, at }: Alarm) =>
    alarms.some((other) => other.reminderId === reminderId && other.at.isAfter(at) && answers[other.key]);
  const open = recent.filter(
    (alarm) => !answers[alarm.key] && isSet(alarm, answers, alarm === noticed) && !isOvertaken(alarm),
  );
  // Its message may come a little early.
  const past = open.filter((alarm) => !alarm.at.isAfter(now) || alarm === noticed);
  // Whoever finds its page still open would take the dose of the morning for that of noon.
  const isNewer = ({ at }: Alarm) => at.valueOf() > Number(notice?.pressedAt);
  const due = past.findLast(isNewer) ?? past.find((alarm) => alarm === noticed) ?? past.at(-1);
  const first = due ?? open[0];
  return {
    shown: open.filter(({ at }) => at.isSame(first?.at ?? 0)),
    isDue: due !== undefined,
    isNear: due === undefined && first !== undefined && -hoursSince(first, asking) <= HOURS_EARLY,
    isLate: due !== undefined && hoursSince(due, asking) >= HOURS_TO_BE_DUE,
    answered: recent.filter(({ key }) => answers[key]).reverse(),
  };
}

/**
 * The last dose of one reminder, unless `lookAt` tells of it among those `onCard`. Some who take three a day answer at night: once
 * they have answered one, the others of its day stand there too.
 */
export function lastDosesIn(all: Alarm[], onCard: Alarm[], asking: Asking): Alarm[] {
  const { now, answers } = asking;
  const past = atTheirHours(all, answers)
    .filter((alarm) => !alarm.at.isAfter(now) && (answers[alarm.key] || isSet(alarm, answers)))
    .sort((one, other) => one.at.diff(other.at));
  const ofDay = past.filter(({ day }) => day === past.at(-1)?.day);
  const told = ofDay.some(({ key }) => answers[key]) ? ofDay : ofDay.slice(-1);
  const { shown, answered } = lookAt(onCard, asking);
  const isTold = (key: string) => [...shown, ...answered].some((one) => one.key === key);
  // An alarm that another phone has set may not have rung by then.
  return told.filter(({ key, reminderId }) => answers[reminderId] && !isTold(key));
}

export const hourOf = ({ at }: Pick<Alarm, 'at'>): string => convertTo12(at.format('HH:mm'), true);

/** Of one hour. After midnight that of last night names its day, or it would be taken for tonight's. */
export function nameOf(...alarms: [Alarm, ...Alarm[]]): string {
  const [first] = alarms;
  const hour = first.day === isoDay() ? hourOf(first) : whenOf(first, dayjs());
  const names = listed(alarms.map(({ name }) => name));
  // An Arabic name would draw the hour behind it to its other side.
  return t('medicineAtHour', !isRTL() && hasArabic(names) ? leftToRight(names) : names, hour);
}

/** Its day and hour. */
export const whenOf = (alarm: Pick<Alarm, 'day' | 'at'>, now: Dayjs): string =>
  alarm.day === isoDay(now) ? t('todayAtHour', hourOf(alarm)) : doseText(namedDay(alarm.day), hourOf(alarm));
