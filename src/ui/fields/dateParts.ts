import dayjs from 'dayjs';
import { halfOfDay, monthNames } from '#/core/time/dates';
import { dayOf, today } from '#/core/time/days';
import { twoDigit } from '#/core/utils/numbers';
import { languageCode } from '#/platform/language';
import type { DateLimits, DateMode } from '#/platform/pickers/datePicker';

type PartName = 'day' | 'month' | 'year' | 'hour' | 'minute';

type DatePart = { name: PartName; value: number; items: { value: number; label: string }[] };

const EARLIEST = dayOf('1902-01-01').toDate();
const YEARS_AHEAD = 30;

/** What a date picker offers when its screen names no limits. */
export function widestLimits() {
  return { minimumDate: EARLIEST, maximumDate: today().add(YEARS_AHEAD, 'year').endOf('year').toDate() };
}

/** A picker with its days at noon, which is when the phone's own dialog and the app name the same day. */
export function atNoon<Picker extends DateLimits & { mode: DateMode; value: Date }>(picker: Picker): Picker {
  if (picker.mode === 'time') return picker;
  const { value, minimumDate, maximumDate } = picker;
  return {
    ...picker,
    value: dayOf(value).toDate(),
    minimumDate: minimumDate && dayOf(minimumDate).toDate(),
    maximumDate: maximumDate && dayOf(maximumDate).toDate(),
  };
}

/** The lists from which a date or a time is put together, in the order in which they are read. */
export function dateParts(mode: DateMode, date: Date, limits: DateLimits): DatePart[] {
  if (mode === 'time') {
    return [
      part('hour', date.getHours(), 0, 23, hourText),
      part('minute', date.getMinutes(), 0, 59, twoDigit),
    ];
  }
  const { minimumDate, maximumDate } = widestLimits();
  const firstYear = (limits.minimumDate ?? minimumDate).getFullYear();
  const lastYear = (limits.maximumDate ?? maximumDate).getFullYear();
  return [
    part('day', date.getDate(), 1, daysOf(date.getFullYear(), date.getMonth())),
    part('month', date.getMonth(), 0, 11, (month) => monthNames[languageCode()][month] ?? ''),
    part('year', date.getFullYear(), firstYear, lastYear),
  ];
}

export type Turned = Record<PartName, number>;

export const turnedTo = (date: Date): Turned => ({
  year: date.getFullYear(),
  month: date.getMonth(),
  day: date.getDate(),
  hour: date.getHours(),
  minute: date.getMinutes(),
});

/**
 * The date that the wheels give: a day that the month lacks becomes its last, one that has not come is that of the year
 * before, and the limits hold.
 */
export function turnedDate({ year, month, day, hour, minute }: Turned, limits: DateLimits): Date {
  const dateIn = (one: number) => new Date(one, month, Math.min(day, daysOf(one, month)), hour, minute);
  const isPossible = (date: Date) => withinLimits(date, limits) === date;
  return [year, year - 1].map(dateIn).find(isPossible) ?? withinLimits(dateIn(year), limits);
}

export function withinLimits(date: Date, { minimumDate, maximumDate }: DateLimits): Date {
  if (maximumDate && date > maximumDate) return maximumDate;
  return minimumDate && date < minimumDate ? minimumDate : date;
}

/** Today, since another day's hours may not be those of the phone's dialog. */
export function timeOf(text: string): Date | undefined {
  const [, hours, minutes, half] = /^(\d+):(\d+)(?:.*([AP])M)?/.exec(text) ?? [];
  if (!hours || !minutes) return undefined;
  const isAfternoon = half === 'P';
  const hour = half ? (Number(hours) % 12) + (isAfternoon ? 12 : 0) : Number(hours);
  return dayjs().hour(hour).minute(Number(minutes)).startOf('minute').toDate();
}

/** "19:05:00" */
export const timeText = (date: Date): string =>
  `${twoDigit(date.getHours())}:${twoDigit(date.getMinutes())}:00`;

function part(name: PartName, value: number, first: number, last: number, text = String as Text): DatePart {
  const items = Array.from({ length: last - first + 1 }, (_, place) => ({
    value: first + place,
    label: text(first + place),
  }));
  return { name, value, items };
}

type Text = (value: number) => string;

function daysOf(year: number, month: number): number {
  return dayOf(`${year}-${month + 1}-01`).daysInMonth();
}

/** "7 PM" */
const hourText = (hour: number): string => `${hour % 12 || 12} ${halfOfDay(hour)}`;
