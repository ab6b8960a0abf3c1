import dayjs, { type ConfigType, type Dayjs } from 'dayjs';

import type { Moment } from '#/core/records/moments';
import { isoDay, timeOfDay, weekdayName } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { isRTL } from '#/platform/language';
import { leftToRight } from '#/ui/text/leftToRight';

/** In milliseconds. */
export function serverTime(moment: Moment | null | undefined): number | undefined {
  const time = localMoment(moment).valueOf();
  return Number.isNaN(time) ? undefined : time;
}

function orNow(date: ConfigType): Dayjs {
  const time = dayjs(date);
  return time.isValid() && time.year() !== 0 ? time : dayjs();
}

// Every bubble asks these, and `isSame` makes six dates to answer.
export function isSameMinute(one: ConfigType, other: ConfigType): boolean {
  return Math.floor(dayjs(one).valueOf() / 60_000) === Math.floor(dayjs(other).valueOf() / 60_000);
}

export function isSameDay(one: ConfigType, other: ConfigType): boolean {
  const [a, b] = [dayjs(one), dayjs(other)];
  return a.date() === b.date() && a.month() === b.month() && a.year() === b.year();
}

/** "9:05 PM". What is no date counts as now. */
export const formateDate = (date: ConfigType): string => timeOfDay(orNow(date));

/** "Monday 2024-05-13". */
export function dayHeading(date: ConfigType): string {
  const day = orNow(date);
  return `${weekdayName(day)} ${isRTL() ? leftToRight(isoDay(day)) : isoDay(day)}`;
}

/** A fraction counts as a whole second, so it never shows less time than is left. */
export function secondsToTime(seconds: number): { h: number; m: number; s: number } {
  const total = Math.ceil(seconds);
  return { h: Math.floor(total / 3600), m: Math.floor((total % 3600) / 60), s: total % 60 };
}

/** In whole seconds. */
export const timestampNow = (): number => Math.round(Date.now() / 1000);
