import type { Dayjs } from 'dayjs';

import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { daysBetween, wordKey } from './frequency';

/** When something is taken. Days are "2024-05-13". */
export type Schedule<Hour> = {
  /** The hours of each day on which it is taken. */
  doses: readonly Hour[];
  /** Daily without one. */
  frequency?: string;
  /** One of its days, by which the others are known. */
  nextDay?: string | null;
  /** Another one, since not every pace is even. */
  formerDay?: string | null;
  lastDay?: string | null;
};

/** Stands for an hour that is still to be chosen. */
const LATEST = '23:59';
/** From one dose to the next, where the servers alone know. */
const LONGEST_PAUSE = 31;

/** A saved hour may be "8:05". */
export function minutesOf({ time }: { time?: string }): number {
  const [hours = 0, minutes = 0] = (time || LATEST).split(':').map(Number);
  return hours * 60 + minutes;
}

/** From one hour to another, beyond midnight too. */
const PARTS_OF_DAY: Record<string, [from: number, to: number] | undefined> = {
  at_morning: [4, 12],
  at_evening: [15, 24],
  every_bedtime: [18, 28],
};

/** Whether an hour lies in the part of the day that the doctor's words name, if they do. */
export function isInItsPart(frequency: string | null | undefined, dose: { time?: string }): boolean {
  const [from, to] = PARTS_OF_DAY[wordKey(frequency)] ?? [0, 24];
  const hour = minutesOf(dose) / 60;
  return (hour >= from && hour < to) || hour + 24 < to;
}

/** Whether two prescriptions are for different parts of the day, such as insulin for the morning and for the evening. */
export function areApart(one?: string | null, other?: string | null): boolean {
  const [part, otherPart] = [one, other].map((often) => PARTS_OF_DAY[wordKey(often)]);
  return Boolean(part && otherPart) && part !== otherPart;
}

/** The servers list them as they were entered, and may send null for none. */
export const byHour = <Hour extends { time?: string }>(doses?: readonly Hour[] | null): Hour[] =>
  [...(doses ?? [])].sort((one, other) => minutesOf(one) - minutesOf(other));

/** One dose of one day. */
export type Dose<Hour = unknown> = Hour & { day: string; at: Dayjs };

/**
 * The doses of a course from one moment to another, in their order; without an end, some days beyond the next one.
 * Whatever tells of a dose reads them here: which is due, which comes next, and on which day a course ends.
 */
export function dosesOf<Hour extends { time?: string }>(
  schedule: Schedule<Hour>,
  from: Dayjs,
  to = from.add((daysBetween(schedule.frequency) ?? LONGEST_PAUSE) + 2, 'day'),
): Dose<Hour>[] {
  const doses: Dose<Hour>[] = [];
  const first = dayOf(from);
  // No number where a moment is none: counting the days ends, and comparing their names would not.
  const days = dayOf(to).diff(first, 'day');
  for (let day = 0; day <= days; day++) {
    const date = first.add(day, 'day');
    if (!fallsOn(schedule, date)) continue;
    for (const dose of schedule.doses) {
      const minutes = minutesOf(dose);
      const at = date.hour(Math.trunc(minutes / 60)).minute(minutes % 60);
      doses.push({ ...dose, day: isoDay(date), at });
    }
  }
  return doses
    .filter(({ at }) => !at.isBefore(from) && at.isBefore(to))
    .sort((one, other) => one.at.diff(other.at));
}

/** From the last dose before a moment to some days beyond the next one. */
export function dosesAround<Hour extends { time?: string }>(schedule: Schedule<Hour>, now: Dayjs) {
  const pause = daysBetween(schedule.frequency) ?? LONGEST_PAUSE;
  return dosesOf(schedule, now.subtract(pause, 'day'), now.add(pause + 2, 'day'));
}

function fallsOn({ frequency, nextDay, formerDay, lastDay }: Schedule<unknown>, date: Dayjs): boolean {
  if (lastDay && isoDay(date) > isoDay(lastDay)) return false;
  if (formerDay && isoDay(date) === isoDay(formerDay)) return true;
  const interval = daysBetween(frequency);
  if (!nextDay) return interval === 1;
  const away = dayOf(nextDay).diff(date, 'day');
  if (away === 0 || interval === undefined) return away === 0;
  // The server may still name a day that has passed, or once a dose has rung today, the next one already.
  return away % interval === 0 && (away < 0 || !date.isAfter(today()));
}

/** The last dose of a course that is prescribed for so many days. They count from its first one after a moment. */
export function lastDoseOf(schedule: Schedule<{ time?: string }>, from: Dayjs, days: number): Dose {
  const course = { ...schedule, nextDay: isoDay(from) };
  const first = dosesOf(course, from)[0]?.at ?? from;
  const end = first.add(days, 'day');
  const last = daysBetween(schedule.frequency) && dosesOf(course, first, end).at(-1);
  return last || { day: isoDay(end.subtract(1, 'day')), at: end };
}
