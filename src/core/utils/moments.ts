import dayjs, { type ConfigType, type Dayjs } from 'dayjs';
import utc from 'dayjs/plugin/utc';

import type { Moment, PlaceTime } from '#/core/records/moments';
import { formatDate } from './dates';

dayjs.extend(utc);

/** A server's moment on the phone's own clock. What was made on this phone has its milliseconds instead. */
export const localMoment = (moment: Moment | number | null | undefined): Dayjs =>
  dayjs.utc((moment ?? null) as ConfigType).local();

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
