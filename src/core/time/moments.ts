import dayjs, { type ConfigType, type Dayjs } from 'dayjs';
import utc from 'dayjs/plugin/utc';

import type { Moment, PlaceTime } from '#/core/records/moments';
import { formatDate } from './dates';

dayjs.extend(utc);

/** Jordan and Syria did not leave summer time that night, and have kept its hour since. */
const SUMMER_STAYED = Date.UTC(2022, 9, 27, 22);

/** A server's moment on the phone's own clock. What was made on this phone has its milliseconds instead. */
export function localMoment(moment: Moment | number | null | undefined): Dayjs {
  const local = dayjs.utc((moment ?? null) as ConfigType).local();
  return isHourLate(local) ? local.utcOffset(local.utcOffset() - 60) : local;
}

/**
 * Phones' engines reckon the years before by today's offset too, and add the summer's hour to it. So they say UTC+3 in
 * winter and UTC+4 in summer, which no country had in 2022.
 */
function isHourLate(moment: Dayjs): boolean {
  if (!(moment.valueOf() < SUMMER_STAYED)) return false;
  const [winter, summer] = [0, 6].map((month) => dayjs(Date.UTC(2022, month)).utcOffset() / 60);
  return winter === 3 && summer === 4;
}

/** A time as the servers write it. A text without a zone is taken to be in UTC, as the hours are that they offer. */
export const momentOf = (time: ConfigType): Moment =>
  dayjs.utc(time).locale('en').format('YYYY-MM-DD HH:mm:ss') as unknown as Moment;

/** The day on which a moment falls for the servers, which list and filter by it. Empty without a moment. */
export const serverDay = (moment: Moment | null | undefined): string =>
  formatDate(localMoment(moment).utc(), 'YYYY-MM-DD');

/** "2024-05-13" and "10:30:00", as they stand. Both are empty without a time. */
export function dayAndHour(time: PlaceTime | null | undefined): [day: string, hour: string] {
  const [day = '', hour = ''] = String(time ?? '').split(' ');
  return [day, hour];
}
