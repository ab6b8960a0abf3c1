import dayjs, { type Dayjs } from 'dayjs';
import { mayTellAmount } from '#/core/medicine/byDay';
import {
  areComparable,
  asDoctorWrote,
  type Course,
  hasEnded,
  mayBeForLife,
  needsUnit,
  withUnit,
} from '#/core/medicine/course';
import { byHour, dosesOf, isInItsPart, lastDoseOf, minutesOf } from '#/core/medicine/doses';
import { daysBetween, frequencies, frequencyText, isForNeed, scheduleOf } from '#/core/medicine/frequency';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { CLOSE_DOSES } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { convertTo12, isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';

/** In minutes. */
const DAY = 24 * 60;
const DAYS_IN_HALF_A_MONTH = 15;

/** A dose as the form holds it: time and quantity are empty until chosen. */
export type DoseRow = {
  key: string;
  time: string;
  quantity: string;
  /** Of a row that came from the server. */
  qvo_drug_reminder_time_id?: number;
  /** Of a row that the member added. */
  type?: 'create';
};

/** For how many days a medicine was prescribed, when, and whether it has been taken since then or a later day. */
type PrescribedCourse = { days: number; at: number; hasBegun?: boolean; since?: number };

/** What the form of a reminder holds. */
export type DrugEntry = {
  name: string;
  /** Of the brand that the name was picked as. */
  drugId?: number | string | null;
  frequency: string;
  times: DoseRow[];
  /** For which part of the day it is prescribed, in the doctor's words. */
  partOfDay?: string;
  /** To choose from, beside those of its doses. */
  quantities?: string[];
  /** Null for life, empty while a date is still to be chosen, and nothing before it was chosen whether there is an end at all. */
  end_date: string | null | undefined;
  /** Until the member chooses when it ends. */
  prescribed?: PrescribedCourse | null;
  /** The moment of the last that was prescribed for so many days. The servers know only its day, and ring at the later hours too. */
  lastDose?: { at: number; days: number };
};

export function emptyRow(quantity = ''): DoseRow {
  const letter = () => String.fromCharCode(97 + Math.floor(Math.random() * 26));
  return { key: Array.from({ length: 5 }, letter).join(''), time: '', quantity };
}

/** With rows for so many doses of which nobody has said whether they are taken: each gets its hour or is deleted. */
export const withMore = (rows: DoseRow[], count = 0): DoseRow[] => [
  ...rows,
  ...Array.from({ length: Math.max(0, count) }, () => emptyRow()),
];

export function emptyEntry(): DrugEntry {
  return { name: '', frequency: '', times: [emptyRow()], end_date: null };
}

export function entryOf(reminder: DrugReminder): DrugEntry {
  const { frequency, end_date } = reminder;
  const times = byHour(reminder.drugReminderTimes).map(({ qvo_drug_reminder_time_id, time, quantity }) => ({
    ...emptyRow(quantity),
    qvo_drug_reminder_time_id,
    time,
  }));
  return {
    name: medicineName(reminder),
    drugId: reminder.drug_commercial_id,
    frequency: frequencies.find(({ key }) => key === frequency)?.key ?? '',
    times: times.length > 0 ? times : [emptyRow()],
    // A course that is over can only go on until a new day.
    end_date: hasEnded(end_date) ? '' : end_date || null,
  };
}

/** How it will ring. The day on which an alarm is added decides, and nothing moves it. */
export function courseOf({ times, frequency }: DrugEntry, today: string, known?: DrugReminder): Course {
  const nextDay = known ? frequency === known.frequency && known.next_reminder : today;
  return { doses: times, frequency, nextDay: nextDay || undefined };
}

/** Differs once another phone has changed the reminder. */
export const versionOf = ({ name, frequency, end_date, drugReminderTimes: doses }: DrugReminder): string =>
  JSON.stringify([
    ...[name, frequency, end_date],
    doses?.map(({ qvo_drug_reminder_time_id: id, time, quantity }) => [id, time, quantity]),
  ]);

/**
 * The same as a doctor has prescribed it. The hours that were chosen stay, and what the doctor doesn't say. Doses for which
 * `others` ring need no hour here.
 */
export function asPrescribed(
  entry: DrugEntry,
  { frequency: often, doses, duration, prescribedAt, route, instructions }: Course,
  phrId?: PhrId,
  others: DrugReminder[] = [],
): DrugEntry {
  // A pace that no alarm can have is for the member to choose, and not that of the dose before.
  const schedule = scheduleOf(often) ?? {
    frequency: !often || isForNeed(often) ? entry.frequency : '',
    doses: entry.times.length,
  };
  const rungFor = others
    .filter(({ frequency }) => frequency === schedule.frequency)
    .flatMap(({ drugReminderTimes }) => drugReminderTimes ?? []).length;
  const count = Math.max(1, schedule.doses - rungFor);
  const said = doses[0]?.quantity;
  // A number alone stands for tablets, where it can. "1-2" is none.
  const bare = needsUnit(entry.name, phrId) ? undefined : /^([\d.]+) tablets?$/i.exec(said ?? '')?.[1];
  const measured = bare ?? (said?.includes(' ') ? said : '');
  const known = entry.times.map((row) => row.quantity).filter(Boolean);
  const isOneMeasure = known.every((one) => areComparable(one, measured));
  // A cream often has no amount, and is taken in no tablets.
  const asDirected = route && route !== 'oral' ? t('asDirected') : '';
  /** Words alone may put another amount in the place of the old one. */
  const amountInWords = (old: string) => (old && instructions ? '' : old || instructions || asDirected);
  // Of the hours of three doses a day, two are left that lie far apart.
  const rows = entry.times.filter((row) => isInItsPart(often, row));
  const step = Math.max(1, rows.length / count);
  const times = Array.from({ length: count }, (_, place) => {
    const row = rows[Math.round(place * step)] ?? emptyRow();
    // "2 tablets" are wrong beside "two today, then one", and the whole dose beside "30 minutes before food".
    const isKnown = measured && isOneMeasure && !mayTellAmount(instructions);
    const prescribed = isKnown ? asDoctorWrote(measured, instructions) : '';
    return { ...row, quantity: said ? prescribed : amountInWords(row.quantity) };
  });
  // A box holds no more, and nobody has said that a medicine for life ends with it.
  const isBox = duration !== undefined && mayBeForLife({ duration });
  return {
    ...entry,
    frequency: schedule.frequency,
    times,
    partOfDay: often,
    // Many take the first, and the words alone may be no more than a condition: "if the fever is above 38.5".
    quantities: [
      ...(isOneMeasure && said ? [] : known),
      asDoctorWrote(measured, instructions),
      measured,
    ].filter(Boolean),
    end_date: isBox ? undefined : null,
    prescribed: duration && !isBox ? { days: duration, at: prescribedAt || Date.now() } : null,
  };
}

/** The same for an alarm that is there. Of several doses, only one for this part of the day is surely that of an hour. */
export function asPrescribedSince(
  entry: DrugEntry,
  courses: Course[],
  phrId?: PhrId,
  others?: DrugReminder[],
): DrugEntry {
  const [course] = courses;
  // Its last day was that of the doses before.
  const end_date = entry.end_date === null ? null : undefined;
  if (course && courses.length === 1)
    return { ...asPrescribed(entry, course, phrId, others), ...(mayBeForLife(course) && { end_date }) };
  const { name, frequency } = entry;
  const steps = courses.map((one) => asPrescribed({ ...emptyEntry(), name, frequency }, one, phrId, others));
  const quantities = steps.flatMap((its) => [
    ...its.times.map(({ quantity }) => quantity),
    ...(its.quantities ?? []),
  ]);
  const times = entry.times.map((row) => {
    const [its, ...more] = courses.filter((one) => isInItsPart(one.frequency, row));
    const [dose] = its && more.length === 0 ? asPrescribed({ ...entry, times: [row] }, its, phrId).times : [];
    return { ...row, quantity: dose?.quantity ?? '' };
  });
  // Each step has so many at least.
  const least = Math.min(...steps.map((its) => its.times.length));
  return { ...entry, end_date, times: withMore(times, least - times.length), quantities };
}

const isLongOver = ({ days, at }: PrescribedCourse) => dayjs().diff(at, 'day') >= days;

/**
 * Many fetch a medicine days later, and then take it for as long. Others set its alarm once they have taken or forgotten a
 * dose, which may have been today: an hour of it has passed then, or a weekly one would ring once more.
 */
export function mayHaveBegun({ prescribed, times, frequency }: DrugEntry): boolean {
  if (!prescribed || isLongOver(prescribed)) return false;
  const { at, hasBegun } = prescribed;
  const hasPassed = dosesOf({ doses: times }, dayjs(at), dayjs()).length > 0;
  return (
    hasBegun !== undefined || hasPassed || daysBetween(frequency) !== 1 || dayjs(at).isBefore(dayjs(), 'day')
  );
}

/** When it may have been begun: at its prescription, or on a day since. The first day rarely has all its doses. */
export function possibleBegins({ at }: PrescribedCourse): number[] {
  const later = Array.from({ length: today().diff(dayOf(at), 'day') }, (_, n) => dayOf(at).add(n + 1, 'day'));
  return [at, ...later.map((noon) => (noon.isAfter(dayjs()) ? noon.startOf('day') : noon).valueOf())];
}

/** With its last day as the chosen hours have it, so that every prescribed dose rings, once it is known when it begins. */
export function withEnd(entry: DrugEntry): DrugEntry {
  const { prescribed, times, frequency } = entry;
  if (!prescribed) return entry;
  const { days, hasBegun, since: at = prescribed.at } = prescribed;
  if (hasBegun === undefined && mayHaveBegun(entry)) return { ...entry, end_date: '' };
  // Of several doses a day, the first day rarely has all.
  const since = times.length > 1 ? dayjs(at) : dayjs(at).startOf('day');
  const begin = hasBegun || isLongOver(prescribed) ? since : dayjs();
  const last = lastDoseOf({ doses: times, frequency }, begin, days);
  return { ...entry, end_date: last.day, lastDose: { at: last.at.valueOf(), days } };
}

/** The first field that is still to be filled in. A dose goes by the key of its row. */
export function firstMissing(entry: DrugEntry, phrId?: PhrId): string | undefined {
  const { name, frequency, times, end_date } = entry;
  if (!name.trim()) return 'name';
  if (!frequency) return 'frequency';
  const lacksUnit = needsUnit(name, phrId);
  const row = times.find(
    ({ time, quantity }) => !time || !quantity.trim() || (lacksUnit && Number(quantity)),
  );
  if (row) return row.key;
  if (end_date === undefined) return 'stopKind';
  // Midnight may have passed since the last day was chosen.
  return end_date === '' || hasEnded(end_date) ? 'stopDate' : undefined;
}

/** The next day of a course that has begun on another one, where an alarm that is set today would ring before it. */
export function dayToAwait({ times, frequency, prescribed }: DrugEntry): Dayjs | undefined {
  const ringsToday = dosesOf({ doses: times }, dayjs(), dayjs().endOf('day')).length > 0;
  if (!prescribed?.hasBegun || !ringsToday || frequency === 'daily') return undefined;
  const unit = frequency === 'monthly' ? 'month' : 'day';
  const pause = unit === 'month' ? 1 : (daysBetween(frequency) ?? DAYS_IN_HALF_A_MONTH);
  const begun = dayOf(prescribed.since ?? prescribed.at);
  const pauses = Math.max(1, Math.ceil(today().diff(begun, unit, true) / pause));
  const next = begun.add(pauses * pause, unit);
  return next.isAfter(today()) ? next : undefined;
}

/** Whether a new alarm has a dose before its end. Of one by the month, the servers alone know the days after today. */
export function willRing({ times, frequency, end_date, lastDose }: DrugEntry): boolean {
  if (!end_date || (!daysBetween(frequency) && end_date > isoDay())) return true;
  const course = { doses: times, frequency, nextDay: isoDay(), lastDay: end_date };
  return dosesOf(course, dayjs(), lastDose ? dayjs(lastDose.at + 1) : undefined).length > 0;
}

/** Whoever takes eight in the morning for eight in the evening would take both doses at once. */
export function hourChosenTwice({ times }: DrugEntry): string | undefined {
  // A saved hour may be "8:00", and a chosen one is "08:00:00".
  const hours = times.map(({ time }) => convertTo12(time, true));
  return hours.find((hour, place) => hours.indexOf(hour) < place);
}

/** The hour of a dose that is prescribed for another part of the day, and for which. */
export function hourInOtherPart({ times, partOfDay }: DrugEntry): [string, string] | undefined {
  const dose = times.find((row) => !isInItsPart(partOfDay, row));
  return dose && [convertTo12(dose.time, true), frequencyText(partOfDay)];
}

/** On the page of an adult, a bare number stands for tablets. On that of a small child it may be taken for a syrup. */
export const givenTo = (entry: DrugEntry, takerId?: PhrId, typedFor?: PhrId): DrugEntry =>
  needsUnit(entry.name, takerId)
    ? {
        ...entry,
        times: entry.times.map((row) => ({
          ...row,
          quantity: withUnit(row.quantity, entry.name, typedFor),
        })),
      }
    : entry;

/** In minutes: of so many doses in a day, two that follow each other sooner are asked about. */
export const leastApart = (doses: number): number => (DAY / doses) * CLOSE_DOSES;

/** The hours of two doses that lie much closer together than so many in a day do. */
export function closeHours({ times }: DrugEntry): [string, string] | undefined {
  const rows = byHour(times);
  const least = leastApart(rows.length);
  const pairs = rows.map((row, place) => {
    const next = rows[place + 1] ?? rows[0] ?? row;
    return { row, next, apart: (minutesOf(next) - minutesOf(row) + DAY) % DAY || DAY };
  });
  // Of three even doses, one that is half a day off lies exactly so close to both others. Meals may be as far apart.
  const isHalfDayOff = rows.length === 3 && pairs.filter(({ apart }) => apart === least).length === 2;
  const close = pairs.find(({ apart }) => apart < least || (isHalfDayOff && apart === least));
  return close && [convertTo12(close.row.time, true), convertTo12(close.next.time, true)];
}
