import { languageCode } from './language';

export type DateMode = 'date' | 'time';
export type DateLimits = { minimumDate?: Date; maximumDate?: Date };

type PartName = 'day' | 'month' | 'year' | 'hour' | 'minute';
export type DatePart = {
  name: PartName;
  label: string;
  value: number;
  items: { value: number; label: string }[];
};

const EARLIEST_YEAR = 1902;
const YEARS_AHEAD = 30;

/** The lists from which a date or a time is put together, in the order in which they are read. */
export function dateParts(mode: DateMode, date: Date, { minimumDate, maximumDate }: DateLimits = {}): DatePart[] {
  const firstYear = minimumDate?.getFullYear() ?? EARLIEST_YEAR;
  const lastYear = maximumDate?.getFullYear() ?? new Date().getFullYear() + YEARS_AHEAD;
  const monthName = formatter({ month: 'long' });
  const hourName = formatter({ hour: 'numeric' });
  const names = new Intl.DisplayNames(locale(), { type: 'dateTimeField' });

  const part = (name: PartName, value: number, first: number, last: number, text = String): DatePart => ({
    name,
    label: names.of(name) ?? name,
    value,
    items: Array.from({ length: last - first + 1 }, (_, place) => ({
      value: first + place,
      label: text(first + place),
    })),
  });

  return mode === 'time'
    ? [
        part('hour', date.getHours(), 0, 23, (hour) => hourName(new Date(2000, 0, 1, hour))),
        part('minute', date.getMinutes(), 0, 59, (minute) => String(minute).padStart(2, '0')),
      ]
    : [
        part('day', date.getDate(), 1, daysOf(date.getFullYear(), date.getMonth())),
        part('month', date.getMonth(), 0, 11, (month) => monthName(new Date(2000, month, 1))),
        part('year', date.getFullYear(), firstYear, lastYear),
      ];
}

/** The date with one part changed: a day that the new month lacks becomes its last, and the limits hold. */
export function withPart(date: Date, name: PartName, value: number, limits: DateLimits = {}): Date {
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

function daysOf(year: number, month: number): number {
  return new Date(year, month + 1, 0).getDate();
}

/** Arabic words with the digits that the rest of the app shows. */
function locale(): string {
  return languageCode() === 'ar' ? 'ar-u-nu-latn' : 'en-US';
}

function formatter(options: Intl.DateTimeFormatOptions): (date: Date) => string {
  const format = new Intl.DateTimeFormat(locale(), options);
  return (date) => format.format(date);
}
