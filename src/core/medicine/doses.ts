import type { Dayjs } from 'dayjs';

import { isoDay } from '#/core/time/dates';
import { dayOf, today } from '#/core/time/days';
import { daysBetween } from './frequency';

/** When something is taken. Days are "2024-05-13". */
export type Schedule<Hour> = {
  /** The hours of each day on which it is taken. */
  doses: readonly Hour[];
  /** Daily without one. */
  frequency?: string;
  /** One of its days, by which the others are known. */
  nextDay?: string | null;
  lastDay?: string | null;
};

/** Stands for an hour that is still to be chosen. */
const LATEST = '23:59';
/** From one dose to the next, where the servers alone know. */
const LONGEST_PAUSE = 31;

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
  for (let date = dayOf(from); isoDay(date) <= isoDay(to); date = date.add(1, 'day')) {
    if (!fallsOn(schedule, date)) continue;
    for (const dose of schedule.doses) {
      const [hour = 0, minute = 0] = (dose.time || LATEST).split(':').map(Number);
      doses.push({ ...dose, day: isoDay(date), at: date.hour(hour).minute(minute) });
    }
  }
  return doses
    .filter(({ at }) => !at.isBefore(from) && at.isBefore(to))
    .sort((one, other) => one.at.diff(other.at));
}

function fallsOn({ frequency, nextDay, lastDay }: Schedule<unknown>, date: Dayjs): boolean {
  if (lastDay && isoDay(date) > isoDay(lastDay)) return false;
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
