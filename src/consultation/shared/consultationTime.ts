import dayjs, { type Dayjs } from 'dayjs';
import utc from 'dayjs/plugin/utc';

import { convertTo12 } from '#/core/utils/dates';

dayjs.extend(utc);

/** A moment of the server, which is in UTC, on the phone's own clock. */
export const localMoment = (moment: string): Dayjs => dayjs.utc(moment).local();

/** When a consultation took place, or the hour for which it is booked. Empty without a moment. */
export function consultationTime(moment: string | null | undefined, isScheduled = false) {
  const local = localMoment(moment ?? '');
  if (!local.isValid()) return { date: '', time: '' };
  const time = isScheduled
    ? `${local.format('hh')}:00 - ${convertTo12(`${local.hour() + 1}:00:00`, true, true)}`
    : convertTo12(local.format('HH:mm'), true, true);
  return { date: local.format('DD-M-YYYY'), time };
}
