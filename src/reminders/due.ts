import dayjs, { type Dayjs } from 'dayjs';

import { hasWeekday } from '#/core/medicine/byDay';
import type { PhrId } from '#/core/records/health';
import { HOURS_TO_ASK_ABOUT_DOSE, HOURS_TO_BE_DUE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { namedDay, timeOfDay, weekdayName } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { beforeHour } from '#/ui/text/leftToRight';
import { type Answer, type Answers, type Asked, endOf, keepAnswer, knownSince, readAnswers } from './answers';

// An alarm rings for its doses: `alarmsOf` reckons them. What was said of a dose is kept apart, with the hour that it had
// then (`answers.ts`). `asTheyStand` puts both together, and `lookAt` says what is to be asked now. Whatever concerns a
// medicine, and not one alarm of it, asks `answeredOf`.

/** A dose of a medicine, or a feeding, for which an alarm rings. Its name says whose it is, unless that is the member. */
export type Alarm = {
  at: Dayjs;
  key: string;
  reminderId: number;
  /** The child of a feeding: its message names no alarm. */
  childId?: PhrId;
  name: string;
  amount?: string;
  /** What a doctor has prescribed of it since its alarm was set. */
  newer?: string;
  /** Once it was answered. */
  answer?: Answer;
  /** Its hour had passed when the alarm was set, or this phone first read of it. */
  isBefore?: boolean;
  /** Its hour is by the clock at home, for somebody who may be there. */
  isElsewhere?: boolean;
};

type Asking = {
  now: Dayjs;
  /** For so long after its time. A dose is asked about until halfway to the next one. */
  hours?: number;
  answers?: Answers;
  /** The dose for which it rang is asked about first, however late, until the next one is due. */
  notice?: Notice;
  /** Those of the time when it was sent. */
  noticed?: Alarm[];
};

/** One that was pressed. */
export type Notice = { reminderId: number | string; sentAt?: number; pressedAt?: number };

/** Doses as they stand: what has rung or was answered keeps its hour, name and amount, though its alarm was changed since. */
export const asTheyStand = (alarms: Alarm[], answers = readAnswers('drugReminders')): Alarm[] =>
  alarms.flatMap((alarm) => {
    // The servers know only the last day of a prescribed course, and ring at its later hours too.
    if (alarm.at.valueOf() > Number(answers[endOf(alarm.reminderId)]?.at)) return [];
    const known = answers[alarm.key];
    const isAnswered = known?.isDone !== undefined;
    const isBefore = alarm.at.valueOf() <= knownSince(alarm.reminderId, answers);
    // One that was moved to a later hour of the day rings again.
    if (!known || !(isAnswered || isBefore)) return { ...alarm, isBefore };
    const { at, name = alarm.name, amount = alarm.amount } = known;
    return { ...alarm, at: dayjs(at), name, amount, answer: isAnswered ? known : undefined };
  });

/** The doses of a medicine whose hour has come, and of which nobody has said whether they were taken. */
export const openOf = (alarms: Alarm[]): Alarm[] => asTheyStand(alarms).filter(isOpen);

export const isOpen = ({ at, answer, isBefore }: Alarm): boolean =>
  !answer && !isBefore && !at.isAfter(dayjs());

/** Without a word of it, what was said of a dose is taken back. `saidAt` is when it was taken, where that was told. */
export const answerDose = (
  kind: Asked,
  { key, at, name, amount, childId }: Alarm,
  isDone?: boolean,
  saidAt = Date.now(),
): void => keepAnswer(kind, key, { at: at.valueOf(), isDone, name, amount, saidAt }, childId);

const byTime = (one: Alarm, other: Alarm) => one.at.diff(other.at);

/** The dose for which an alarm has rung: the nearest one, since abroad it may ring by the clock at home. */
export const rangFor = (doses: Alarm[], sentAt: number): Alarm | undefined => {
  const apart = ({ at }: Alarm) => Math.abs(at.valueOf() - sentAt);
  return [...doses].sort((one, other) => apart(one) - apart(other))[0];
};

/** None, where it is too long ago to be asked about: the phone may keep its notices for days. */
function noticedIn(doses: Alarm[], { notice, now, answers, noticed = doses }: Asking): Alarm | undefined {
  const isOwn = ({ reminderId }: Alarm) => isSameId(reminderId, notice?.reminderId);
  if (!notice?.sentAt) return doses.findLast((dose) => isOwn(dose) && !dose.at.isAfter(now));
  const rang = rangFor(asTheyStand(noticed, answers).filter(isOwn), notice.sentAt);
  return doses.find(({ key }) => key === rang?.key);
}

/** A medicine may have an alarm for each of its hours, and what was answered keeps the name that it had. */
const isOfOne = (one: Alarm, other: Alarm): boolean =>
  one.reminderId === other.reminderId || one.name === other.name;

/**
 * What is due, or else what comes next, and what was answered of late. Several medicines of one hour are `shown` together,
 * so that nobody takes the first for all. What `isNear` may have been taken early.
 */
export function lookAt(alarms: Alarm[], asking: Asking) {
  const { now, hours, answers, notice } = asking;
  const doses = asTheyStand(alarms, answers).sort(byTime);
  const noticed = noticedIn(doses, asking);
  const hoursSince = ({ at }: Alarm): number => now.diff(at, 'hours', true);
  const isRecent = (dose: Alarm) => hoursSince(dose) < (hours ?? HOURS_TO_ASK_ABOUT_DOSE) || dose === noticed;
  const isNearerThan = (other: Alarm | undefined, { at }: Alarm) =>
    Math.abs(now.diff(at)) < Math.abs(now.diff(other?.at ?? 0));
  const isAskedAbout = (dose: Alarm) => {
    const next = doses.find((other) => isOfOne(other, dose) && other.at.isAfter(dose.at));
    return isRecent(dose) || (hours === undefined && next !== undefined && isNearerThan(next, dose));
  };
  // Who has given the dose of noon is not asked for that of the morning, and gives no second one.
  const isOvertaken = ({ reminderId, at }: Alarm) =>
    doses.some((other) => other.reminderId === reminderId && other.at.isAfter(at) && other.answer);
  // This phone may have read of an alarm only after it rang.
  const open = doses.filter(
    (dose) =>
      isAskedAbout(dose) && !dose.answer && (!dose.isBefore || dose === noticed) && !isOvertaken(dose),
  );
  // Its message may come a little early, and alone tells when it is due at home.
  const past = open.filter((dose) => (!dose.at.isAfter(now) && !dose.isElsewhere) || dose === noticed);
  // Whoever finds its page still open would take the dose of the morning for that of noon.
  const isNewer = ({ at }: Alarm) => at.valueOf() > Number(notice?.pressedAt);
  const asNoticed = past.filter((dose) => dose === noticed);
  const newest = past.findLast(isNewer) ?? asNoticed[0] ?? past.at(-1);
  // Who gives three kinds of drops, five minutes apart, comes back to the question that they have left: that of the next one
  // looks the same, and what was given would be recorded for it.
  const since = (dose: Alarm) =>
    Math.max(dose.at.valueOf(), dose === noticed ? Number(notice?.pressedAt ?? 0) : 0);
  const isStillAsked = (dose: Alarm) =>
    Number(newest?.at.diff(since(dose), 'hours', true)) < HOURS_TO_BE_DUE &&
    !past.some(({ reminderId, at }) => reminderId === dose.reminderId && at.valueOf() > since(dose));
  const due = [...asNoticed, ...past].find(isStillAsked);
  const first = due ?? open[0];
  const beforeOf = (dose?: Alarm) =>
    doses.findLast((other) => dose && isOfOne(other, dose) && other.at.isBefore(dose.at));
  const shown = open.filter(({ at }) => at.isSame(first?.at ?? 0));
  return {
    shown,
    /** All whose hour has come, also those of other hours. */
    past,
    /** What has rung after it, and waits for its turn. */
    waiting: past.filter((dose) => due && dose.at.isAfter(due.at) && hoursSince(dose) < HOURS_TO_BE_DUE),
    /** Those before them of which nothing is known: many answer for the morning's dose in the evening. */
    former: shown.flatMap((dose) => beforeOf(dose) ?? []).filter((dose) => !dose.answer && !dose.isBefore),
    isDue: due !== undefined,
    isNear: Boolean(!due && first && isNearerThan(beforeOf(first), first)),
    isLate: due !== undefined && hoursSince(due) >= HOURS_TO_BE_DUE,
    answered: doses.filter((dose) => dose.answer && isRecent(dose)).reverse(),
  };
}

/**
 * The last dose of an alarm. Some who take three a day answer at night: once they have answered one, the others of its last
 * round are there too, from the evening before to this morning.
 */
export function lastRound(doses: Alarm[], now: Dayjs): Alarm[] {
  const past = doses.filter(({ at, isBefore }) => !at.isAfter(now) && !isBefore).sort(byTime);
  const round = past.filter(({ at }) => Number(past.at(-1)?.at.diff(at, 'hours', true)) < 24);
  return round.some(({ answer }) => answer) ? round : round.slice(-1);
}

type Named = Pick<Alarm, 'at' | 'name'>;

/** Of one hour. After midnight that of last night names its day, or it would be taken for tonight's. */
export function nameOf(...alarms: [Named, ...Named[]]): string {
  const [{ at }] = alarms;
  const isToday = at.isSame(dayjs(), 'day') && !isOfNight(at, dayjs());
  const hour = isToday ? timeOfDay(at) : whenOf(at, dayjs());
  return t('medicineAtHour', beforeHour(listed(alarms.map(({ name }) => name))), hour);
}

/** From noon on, the hours after midnight belong to the night before or after the day. */
const isOfNight = (at: Dayjs, now: Dayjs): boolean => at.hour() < 4 && now.hour() >= 12;

/** Its day and hour, with the weekday by which its amount goes. */
export function whenOf(at: Dayjs, now: Dayjs, amount?: string): string {
  const hour = doseText(hasWeekday(amount) && weekdayName(at), timeOfDay(at));
  const isNight = isOfNight(at, now);
  if (at.isSame(now, 'day')) return t(isNight ? 'lastNightAtHour' : 'todayAtHour', hour);
  if (at.isSame(now.add(1, 'day'), 'day')) return t(isNight ? 'tonightAtHour' : 'tomorrowAtHour', hour);
  return doseText(namedDay(at), timeOfDay(at));
}
