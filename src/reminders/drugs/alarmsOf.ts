import dayjs, { type Dayjs } from 'dayjs';

import { type Course, courseOfReminder, hasEnded, sayCourse } from '#/core/medicine/course';
import { byHour, dosesAround, minutesOf } from '#/core/medicine/doses';
import { leastDaysBetween } from '#/core/medicine/frequency';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { personOf } from '#/core/session/family';
import { rememberMember } from '#/core/session/rememberMember';
import { HOURS_TO_ASK_ABOUT_DOSE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { isSpeltAlike } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { isOwnPerson } from '#/phr/shared/relations';
import {
  type Answer,
  alarmWasSet,
  answeredOf,
  endOf,
  keepAnswer,
  readAnswers,
  renameAnswers,
} from '../answers';
import { type Alarm, asTheyStand, isOpen, openOf } from '../due';
import { clockMoved } from '../shared/alarmsClock';
import { findBrand } from '../shared/findBrand';
import { isAlike, isOfOneKind, isOfOneName, remindedMedicine } from '../shared/sameMedicine';
import { MOVED_BY_MINUTES, nearestFirst } from './doseRequests';
import { alarmName } from './sayAlarm';

const HALF_A_DAY = 12 * 60;

/** The doses for which a reminder rings, from its last one to its next ones. */
export function alarmsOf(reminder: DrugReminder, now: Dayjs): Alarm[] {
  const { qvo_drug_reminder_id: reminderId } = reminder;
  const { food, instructions, ...course } = courseOfReminder(reminder);
  const { isNewer, writtenAt = 0 } = reminder.advice ?? {};
  const name = alarmName(reminder);
  const end = readAnswers('drugReminders')[endOf(reminderId)];
  const taker = personOf(reminder.phr_id);
  const isElsewhere = taker !== undefined && !isOwnPerson(taker) && clockMoved() !== 0;
  return dosesAround(course, now).map((dose) => {
    // Who has taken one tablet at eight is not asked for two, of which a doctor wrote at nine.
    const said = dose.at.valueOf() < writtenAt ? {} : { food, instructions, isNewer };
    return {
      ...{ reminderId, at: dose.at, name, isElsewhere },
      key: [reminderId, dose.qvo_drug_reminder_time_id, dose.day].join('/'),
      amount: doseText(dayOfCourse(course, dose.at, end), amountOf({ doses: [dose], ...said }, said.isNewer)),
      newer: said.isNewer ? said.instructions : undefined,
    };
  });
}

/** Also on its last day, once the last dose was answered: who deletes the alarm before is never asked about that. */
export function isSilent(one: DrugReminder): boolean {
  if (hasEnded(one.end_date)) return true;
  if (!one.end_date || isoDay(one.end_date) !== isoDay()) return false;
  return Boolean(asTheyStand(alarmsOf(one, dayjs())).at(-1)?.answer);
}

/**
 * The answers follow the hours at which doses were taken, whichever row of the form has that hour now. What was taken of
 * another medicine, which had this alarm, is no dose of it. Where it `ringsOtherwise` now, what has rung is still open.
 * Returns the doses of which nobody is reminded any more: those that were to come, and whose new hour has passed without a
 * ring, and what has just rung for another medicine. An ended alarm that goes on had none to come before `silentUntil`:
 * nobody makes up for the days of a pause.
 */
export function moveAnswers(
  before: DrugReminder,
  reminder: DrugReminder,
  ringsOtherwise: boolean,
  silentUntil = dayjs().startOf('day').valueOf(),
): Alarm[] {
  const id = reminder.qvo_drug_reminder_id;
  const now = dayjs();
  let doses = asTheyStand(alarmsOf({ ...before, advice: undefined }, now));
  moveEnd(before, reminder);
  let unanswered: Alarm[] = [];
  const [medicine, other] = [remindedMedicine(before), remindedMedicine(reminder)];
  if (isOfOneKind(medicine, other) && isAlike(medicine, other, isSpeltAlike)) doses = handOn(doses, reminder);
  else {
    unanswered = doses.filter(
      (one) => isOpen(one) && now.diff(one.at, 'hours', true) < HOURS_TO_ASK_ABOUT_DOSE,
    );
    // As if it had been deleted and the other one added.
    const former = -now.valueOf();
    renameAnswers((key) => (key.startsWith(`${id}/`) ? key.replace(`${id}`, `${former}`) : key));
    keepGone({ ...before, qvo_drug_reminder_id: former }, id);
    alarmWasSet('drugReminders', id);
    takeOver(reminder);
  }
  const isBack = hasEnded(before.end_date) && !hasEnded(reminder.end_date);
  const wasToCome = ({ key, at }: Alarm) =>
    isBack ? at.valueOf() >= silentUntil : doses.some((one) => one.key === key && one.at.isAfter(now));
  const passed = alarmsOf(reminder, now).filter((one) => !one.at.isAfter(now) && wasToCome(one));
  if (ringsOtherwise || isBack) alarmWasSet('drugReminders', id, openOf([...doses, ...passed]));
  return [...unanswered, ...passed];
}

/**
 * A dose that was taken is one of its medicine also where that gets another alarm by its name in the other language. `by` is the
 * alarm that has taken its place.
 */
export async function keepGone(gone: DrugReminder, by?: number): Promise<void> {
  const { qvo_drug_reminder_id: id, drugCommercial } = gone;
  const keep = (one: DrugReminder) => keepAnswer('drugReminders', `${id}`, { at: Date.now(), gone: one, by });
  keep(gone);
  if (drugCommercial || answeredOf(id).length === 0) return;
  const isSameMember = rememberMember();
  const brand = await findBrand(medicineName(gone));
  if (brand && isSameMember()) keep({ ...gone, drugCommercial: brand });
}

/** Many move an alarm by deleting it and adding another: what is known of the old one's doses goes on as if it had been changed. */
export function takeOver(reminder: DrugReminder): void {
  const medicine = remindedMedicine(reminder);
  const doses = Object.values(readAnswers('drugReminders')).flatMap((known) => {
    const { gone, at } = known ?? {};
    const isIts =
      gone && isSameId(gone.phr_id, reminder.phr_id) && isOfOneName(remindedMedicine(gone), medicine);
    if (!isIts) return [];
    // What was still to come by then never rang.
    return asTheyStand(alarmsOf(gone, dayjs(at))).map((dose) => ({
      ...dose,
      isBefore: dose.isBefore || dose.at.isAfter(at),
    }));
  });
  if (doses.length > 0) handOn(doses, reminder);
}

/**
 * Where 11 PM became 1 AM, the dose of last night is this day's, and the next one is not taken for it. What has rung is often
 * put right before it is taken, so that the new amount stands there. The old one is told with it: nobody takes both.
 */
function handOn(doses: Alarm[], reminder: DrugReminder): Alarm[] {
  const now = dayjs();
  // Nearer to it than to the next one, which is another day's at the least.
  const reach = Math.max(MOVED_BY_MINUTES, (leastDaysBetween(reminder.frequency) - 1) * HALF_A_DAY);
  const alarms = alarmsOf(reminder, now);
  const pairs = doses.flatMap((one) =>
    alarms.flatMap((other) => {
      const apart = Math.abs(other.at.diff(one.at, 'minutes'));
      return apart <= reach || one.key.endsWith(isoDay(other.at)) ? { one, other, apart } : [];
    }),
  );
  const moved = [...nearestFirst(pairs)];
  const keys = new Map(moved.map(([one, other]) => [one.key, other.key]));
  const taken = new Set(keys.values());
  // Of two that became one, the row may have been that of the other.
  const keyNow = (key: string) => keys.get(key) ?? (taken.has(key) ? `${key}/former` : key);
  renameAnswers(keyNow);
  for (const [dose, { key, at, ...alarm }] of moved) {
    const { name, amount, answer } = dose;
    const isAsked = now.diff(at, 'hours', true) < HOURS_TO_ASK_ABOUT_DOSE;
    // Whoever skips a dose and moves it to later takes it then.
    if (answer?.isDone === false && at.isAfter(dose.at) && isAsked) keepAnswer('drugReminders', key);
    if (!isOpen(dose) || (name === alarm.name && amount === alarm.amount)) continue;
    const rangAt = dose.at.valueOf();
    const known = readAnswers('drugReminders')[key];
    if (known?.at === rangAt && known.was) continue;
    keepAnswer('drugReminders', key, { at: rangAt, was: doseText(name !== alarm.name && name, amount) });
  }
  return doses.map((dose) => ({ ...dose, key: keyNow(dose.key) }));
}

/** The doses to come that have rung or were answered already, at an earlier hour of their day or last night. */
export function ringsAgain(reminder: DrugReminder): Alarm[] {
  const now = dayjs();
  const answers = readAnswers('drugReminders');
  return alarmsOf(reminder, now).filter(({ key, at }) => {
    const known = answers[key];
    if (!known || !at.isAfter(now) || !(known.isDone || known.at <= now.valueOf())) return false;
    return at.isSame(known.at, 'day') || at.diff(known.at, 'minutes') <= MOVED_BY_MINUTES;
  });
}

/** The last dose of a prescribed course is still the last at its new hour. With more or fewer a day, nobody knows which is. */
function moveEnd(before: DrugReminder, reminder: DrugReminder): void {
  const entry = endOf(reminder.qvo_drug_reminder_id);
  const known = readAnswers('drugReminders')[entry];
  if (!known) return;
  const [hours = [], moved = []] = [before, reminder].map((one) =>
    byHour(one.drugReminderTimes).map(minutesOf),
  );
  const end = dayjs(known.at);
  const minutes =
    hours.length === moved.length ? moved[hours.indexOf(end.hour() * 60 + end.minute())] : undefined;
  const at = minutes !== undefined && end.hour(0).minute(minutes).valueOf();
  keepAnswer('drugReminders', entry, at ? { ...known, at } : undefined);
}

/**
 * Whoever takes two on the first day, then one, need not reckon which day it is. Of several doses a day, each day has all:
 * one that was begun in the evening lasts until the next evening.
 */
function dayOfCourse(
  { frequency, prescribedAt }: Course,
  at: Dayjs,
  { at: end, days }: Partial<Answer> = {},
) {
  if (days !== undefined && days > 1 && frequency === 'daily')
    return t('dayOfCourse', days - dayjs(end).diff(at, 'day'), days);
  const day = prescribedAt === undefined ? 0 : dayOf(at).diff(dayOf(prescribedAt), 'day') + 1;
  // What a doctor has written in the evening is mostly begun the next day: read as the second, "two on the first day" would be one.
  return day > 0 && day !== 2 && t('daySincePrescribed', day);
}

function amountOf(course: Course, isFormer = false): string {
  const { doses, instructions } = sayCourse(course);
  const dose = doses[0]?.text;
  return isFormer ? t('alarmStillSays', dose) : doseText(dose, instructions);
}
