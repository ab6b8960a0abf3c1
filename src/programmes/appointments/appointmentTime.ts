import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';

import type { PlaceTime } from '#/core/records/moments';
import { convertTo12, formatDate, hoursText, isoDay } from '#/core/utils/dates';
import { dayAndHour, localMoment, momentOf } from '#/core/utils/moments';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { isRTL } from '#/platform/language';

dayjs.extend(advancedFormat);

/** Appointments are booked in the programme's time, which is this far ahead of the server's clock. */
const HOURS_AHEAD = 3;

/** One hour that can be booked. */
export type CdmTimeSlot = {
  /** "YYYY-MM-DD": the day after the chosen one, for an hour past midnight. */
  date: string;
  from24: string;
  from: string;
  to: string;
};

/** The free hours of a day, from the server's clock in the programme's. */
export function timeSlotPairs(day: string, hours: { from?: string }[]): CdmTimeSlot[] {
  return hours.flatMap(({ from }) => {
    // Counted in UTC, where no change of the phone's clock can add or swallow an hour.
    const start = localMoment(momentOf(`${day} ${convertToEnglishNum(from)}`))
      .utc()
      .locale('en')
      .add(HOURS_AHEAD, 'hour');
    if (!from || !start.isValid()) return [];
    const from24 = start.format('HH:mm');
    const to = convertTo12(start.add(1, 'hour').format('HH:mm'));
    return { date: isoDay(start), from24, from: convertTo12(from24), to };
  });
}

export const refillDateOf = ({ date, from24 }: CdmTimeSlot): string => `${date} ${from24}:00`;

/** "Saturday July 6th", and in Arabic the day before the month. */
export const appointmentDay = (day: string): string =>
  formatDate(day, isRTL() ? 'dddd D MMMM' : 'dddd MMMM Do');

export function appointmentTime(refillDate?: PlaceTime): { day: string; time: string } {
  const [day = '', hour] = dayAndHour(refillDate).map(convertToEnglishNum);
  return { day: appointmentDay(day), time: hour ? hoursText([convertTo12(hour)]) : '' };
}
