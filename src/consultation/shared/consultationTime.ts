import type { Dayjs } from 'dayjs';

import type { Moment } from '#/core/records/moments';
import { convertTo12, halfOfDay } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';

/** When a consultation took place, or the hour for which it is booked. Empty without a moment. */
export function consultationTime(moment: Moment | null | undefined, isScheduled = false) {
  const local = localMoment(moment);
  if (!local.isValid()) return { date: '', time: '' };
  return { date: local.format('DD-M-YYYY'), time: isScheduled ? bookedHour(local) : clockText(local) };
}

const clockText = (moment: Dayjs) => convertTo12(moment.format('HH:mm'), true);

/** Before noon and midnight the end's mark alone would name the wrong half of the day. */
function bookedHour(start: Dayjs): string {
  const end = start.add(1, 'hour');
  return `${halfOfDay(start.hour()) === halfOfDay(end.hour()) ? start.format('hh:mm') : clockText(start)} - ${clockText(end)}`;
}
