import type { Dayjs } from 'dayjs';

import type { Moment } from '#/core/records/moments';
import { listed } from '#/core/text/listed';
import { halfOfDay, isoDay, timeOfDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { dayText } from '#/ui/text/dayText';

/** When a consultation took place, or the hour for which it is booked. Empty without a moment. */
export function consultationTime(moment: Moment | null | undefined, isScheduled = false) {
  const local = localMoment(moment);
  if (!local.isValid()) return { date: '', time: '' };
  return { date: local.format('DD-M-YYYY'), time: isScheduled ? bookedHour(local) : timeOfDay(local) };
}

/** By its hour it is told from another with the same doctor on that day. */
export function heldText(moment: Moment | null | undefined): string {
  const local = localMoment(moment);
  return local.isValid() ? listed([timeOfDay(local), dayText(isoDay(local))]) : '';
}

/** Before noon and midnight the end's mark alone would name the wrong half of the day. */
export function bookedHour(start: Dayjs): string {
  const end = start.add(1, 'hour');
  const from = timeOfDay(start);
  const isSameHalf = halfOfDay(start.hour()) === halfOfDay(end.hour());
  return `${isSameHalf ? from.split(' ')[0] : from} - ${timeOfDay(end)}`;
}
