import { twoDigit } from '#/core/utils/numbers';
import { type LanguageCode, languageCode } from '#/platform/language';
import type { DateLimits, DateMode } from '#/platform/views/datePicker';

type PartName = 'day' | 'month' | 'year' | 'hour' | 'minute';

type DatePart = { name: PartName; value: number; items: { value: number; label: string }[] };

const EARLIEST = new Date(1902, 0, 1);
const YEARS_AHEAD = 30;

/** What a date picker offers when its screen names no limits. */
export function widestLimits() {
  return { minimumDate: EARLIEST, maximumDate: new Date(new Date().getFullYear() + YEARS_AHEAD, 11, 31) };
}

/** The lists from which a date or a time is put together, in the order in which they are read. */
export function dateParts(
  mode: DateMode,
  date: Date,
  limits: DateLimits,
  language = languageCode(),
): DatePart[] {
  if (mode === 'time') {
    const hourText = formatter(language, { hour: 'numeric' });
    return [
      part('hour', date.getHours(), 0, 23, (hour) => hourText(new Date(2000, 0, 1, hour))),
      part('minute', date.getMinutes(), 0, 59, twoDigit),
    ];
  }
  const { minimumDate, maximumDate } = widestLimits();
  const firstYear = (limits.minimumDate ?? minimumDate).getFullYear();
  const lastYear = (limits.maximumDate ?? maximumDate).getFullYear();
  const monthText = formatter(language, { month: 'long' });
  return [
    part('day', date.getDate(), 1, daysOf(date.getFullYear(), date.getMonth())),
    part('month', date.getMonth(), 0, 11, (month) => monthText(new Date(2000, month, 1))),
    part('year', date.getFullYear(), firstYear, lastYear),
  ];
}

/** The date with one part changed: a day that the new month lacks becomes its last, and the limits hold. */
export function withPart(date: Date, name: PartName, value: number, limits: DateLimits): Date {
  const parts = {
    year: date.getFullYear(),
    month: date.getMonth(),
    day: date.getDate(),
    hour: date.getHours(),
    minute: date.getMinutes(),
    [name]: value,
  };
  const day = Math.min(parts.day, daysOf(parts.year, parts.month));
  return withinLimits(new Date(parts.year, parts.month, day, parts.hour, parts.minute), limits);
}

export function withinLimits(date: Date, { minimumDate, maximumDate }: DateLimits): Date {
  if (maximumDate && date > maximumDate) return maximumDate;
  return minimumDate && date < minimumDate ? minimumDate : date;
}

/** "19:05:00", or "7:05 PM". */
export function timeText(date: Date, is12Hour = false): string {
  const [hours, minutes] = [date.getHours(), twoDigit(date.getMinutes())];
  if (!is12Hour) return `${twoDigit(hours)}:${minutes}:00`;
  return `${hours % 12 || 12}:${minutes} ${hours < 12 ? 'AM' : 'PM'}`;
}

function part(name: PartName, value: number, first: number, last: number, text = String as Text): DatePart {
  const items = Array.from({ length: last - first + 1 }, (_, place) => ({
    value: first + place,
    label: text(first + place),
  }));
  return { name, value, items };
}

type Text = (value: number) => string;

function daysOf(year: number, month: number): number {
  return new Date(year, month + 1, 0).getDate();
}

/** Words in this language, with the digits that the rest of the app shows. */
function formatter(language: LanguageCode, options: Intl.DateTimeFormatOptions): (date: Date) => string {
  const format = new Intl.DateTimeFormat(language === 'ar' ? 'ar-u-nu-latn' : 'en-US', options);
  return (date) => format.format(date);
}
