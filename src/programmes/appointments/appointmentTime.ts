import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';

import type { PlaceTime } from '#/core/records/moments';
import { convertTo12, formatDate, hoursText, isoDay } from '#/core/time/dates';
import { localMoment, momentOf } from '#/core/time/moments';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { isRTL } from '#/platform/language';

dayjs.extend(advancedFormat);

/** The servers write appointments in the programme's time, so far ahead of UTC. Members read them on their own clock. */
const HOURS_AHEAD = 3;

/** One hour that can be booked. */
export type CdmTimeSlot = {
  /** "YYYY-MM-DD": the day after the chosen one, for an hour past midnight. */
  date: string;
  from24: string;
  from: string;
  to: string;
  /** As it is booked. */
  refill_date: string;
};

/** The free hours of a day. */
export function timeSlotPairs(day: string, hours: { from?: string }[]): CdmTimeSlot[] {
  return hours.flatMap(({ from }) => {
    const start = localMoment(momentOf(`${day} ${convertToEnglishNum(from)}`));
    if (!from || !start.isValid()) return [];
    const refill_date = String(momentOf(start.add(HOURS_AHEAD, 'hour').valueOf()));
    const from24 = formatDate(start, 'HH:mm');
    const to = convertTo12(formatDate(start.add(1, 'hour'), 'HH:mm'));
    return { date: isoDay(start), from24, from: convertTo12(from24), to, refill_date };
  });
}

/** "Saturday July 6th", and in Arabic the day before the month. */
export const appointmentDay = (day: string): string =>
  formatDate(day, isRTL() ? 'dddd D MMMM' : 'dddd MMMM Do');

export function appointmentTime(refillDate?: PlaceTime): { day: string; time: string } {
  const start = localMoment(momentOf(convertToEnglishNum(refillDate))).subtract(HOURS_AHEAD, 'hour');
  if (!start.isValid()) return { day: '', time: '' };
  return { day: appointmentDay(isoDay(start)), time: hoursText([convertTo12(formatDate(start, 'HH:mm'))]) };
}
