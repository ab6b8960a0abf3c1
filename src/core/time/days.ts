import dayjs, { type ConfigType, type Dayjs } from 'dayjs';

/**
 * Days are reckoned at noon. A phone's engine reckons old dates by today's offset, while the phone's dialogs know what
 * the clocks showed then; and where clocks go forward at midnight, it takes that midnight for the evening before. At
 * noon they all name the same day.
 */
const NOON = 12;

/**
 * The library asks for the day of the month's last millisecond. Before 1970 a phone's engine takes that for the next
 * second, which has an hour of summer time more in some months: they had one day then, and ages lacked a month.
 */
dayjs.extend((_, { prototype }) => {
  prototype.daysInMonth = function () {
    return new Date(Date.UTC(this.year(), this.month() + 1, 0)).getUTCDate();
  };
});

const DAY = /^(\d{4})-(\d{1,2})-(\d{1,2})/;

/** The day of a date, or of a server's text ("2024-05-13"). It is not valid for anything else. */
export function dayOf(date: ConfigType): Dayjs {
  if (typeof date !== 'string') {
    return dayjs(date ?? null)
      .hour(NOON)
      .startOf('hour');
  }
  const [year, month, day] = (DAY.exec(date) ?? []).slice(1).map(Number);
  const read = dayjs(new Date(year ?? Number.NaN, (month ?? 0) - 1, day, NOON));
  // A day that its month lacks runs over into the next, and "0000-00-00" into the year before.
  return read.date() === day ? read : dayjs(null);
}

export const today = (): Dayjs => dayOf(new Date());

/** For a date field. Nothing for a text that names no day. */
export function dateOfDay(text?: string | null): Date | undefined {
  const day = dayOf(text);
  return day.isValid() ? day.toDate() : undefined;
}
