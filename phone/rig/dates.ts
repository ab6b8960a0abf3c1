/**
 * Makes the local getters, setters and constructor of a world's Date reckon in a given zone. Local
 * time is held as a shifted moment whose UTC fields read as the zone's clock: shownAt shifts a
 * moment there and momentOf brings it back, both with one standard offset and a summer hour looked
 * up per moment.
 */
const SECOND = 1000;
const HOUR = 3600 * SECOND;
const END_OF_OUR_TIME = Date.UTC(2038, 0);
const PARTS = ['FullYear', 'Month', 'Date', 'Day', 'Hours', 'Minutes', 'Seconds', 'Milliseconds'];

/**
 * Makes a world's `Date` reckon as the phones' engine does. It knows only today's offset of the zone, and adds an hour
 * when the clocks were on summer time. Before 1970 it asks a year of our time with the same weekdays, and takes a
 * second's last milliseconds for the next second.
 */
export function reckonLikeAPhone(world: { Date: DateConstructor }, timeZone: string): void {
  const Real = world.Date;
  const names = new Intl.DateTimeFormat('en', { timeZone, timeZoneName: 'long' });
  const offsets = new Intl.DateTimeFormat('en', { timeZone, timeZoneName: 'longOffset' });
  const known = new Map<number, number>();

  const summerHour = (moment: number): number => {
    const isOurTime = moment >= 0 && moment < END_OF_OUR_TIME;
    const time = isOurTime ? moment : sameDayOfOurTime(Math.trunc(moment / SECOND) * SECOND);
    const quarter = Math.floor(time / (HOUR / 4));
    let hour = known.get(quarter);
    if (hour === undefined) {
      // An invalid date arrives as NaN, on which format would throw.
      hour = Number.isNaN(time) || !/Summer|Daylight/.test(names.format(time)) ? 0 : HOUR;
      known.set(quarter, hour);
    }
    return hour;
  };
  const now = Date.now();
  const [, sign, hours, minutes] = /GMT([+-])(\d+):(\d+)/.exec(offsets.format(now)) ?? [];
  const offset = Number(`${sign ?? ''}1`) * (Number(hours ?? 0) * HOUR + Number(minutes ?? 0) * 60 * SECOND);
  // Today's offset may include the summer hour: +3 in summer leaves a standard of +2.
  const standard = offset - summerHour(now);

  const shownAt = (moment: number) => new Real(moment + standard + summerHour(moment));
  // Asks for summer time as if it were on. With a standard of +1, a skipped 02:30 asks at 00:30
  // UTC, finds none and reads back as 03:30; a repeated 02:30 means the earlier one.
  const momentOf = (shown: number) => shown - standard - summerHour(shown - standard - HOUR);

  const methods = Real.prototype as unknown as Record<string, (...values: number[]) => number>;
  for (const part of PARTS) {
    methods[`get${part}`] = function (this: Date) {
      return (shownAt(this.getTime()) as unknown as typeof methods)[`getUTC${part}`]?.() ?? Number.NaN;
    };
    if (part === 'Day') continue;
    methods[`set${part}`] = function (this: Date, ...values) {
      const shown = shownAt(this.getTime());
      (shown as unknown as typeof methods)[`setUTC${part}`]?.(...values);
      return this.setTime(momentOf(shown.getTime()));
    };
  }
  methods.getTimezoneOffset = function (this: Date) {
    return (this.getTime() - shownAt(this.getTime()).getTime()) / (60 * SECOND);
  };
  world.Date = new Proxy(Real, {
    construct(_, values, target) {
      const given = values.length > 1 ? [momentOf(Real.UTC(...(values as [number, number])))] : values;
      return Reflect.construct(Real, given, target);
    },
  });
}

function sameDayOfOurTime(moment: number): number {
  const date = new Date(moment);
  const year = date.getUTCFullYear();
  const isLeap = new Date(Date.UTC(year, 1, 29)).getUTCDate() === 29;
  const weekday = new Date(Date.UTC(year, 0, 1)).getUTCDay();
  // Twelve years on, a year begins one weekday later and stays leap or common. 1952, leap and
  // begun on a Tuesday, gives (6 + 24) % 28 = 2, so 2008.
  return date.setUTCFullYear(2006 + (((isLeap ? 6 : 0) + weekday * 12) % 28));
}
