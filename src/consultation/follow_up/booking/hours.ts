import type { Shift } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { isoDay, shortHalf } from '#/core/time/dates';
import { localMoment, momentOf, serverDay } from '#/core/time/moments';
import { twoDigit } from '#/core/utils/numbers';

export type HourSlot = {
  scheduleValue: Moment;
  viewValue: string;
  /** Where the phone's time zone moves the hour to another day than the chosen one: that day. */
  otherDay?: string;
  booked: boolean;
};

/** The hour on the phone's clock. Before noon and midnight the end's mark alone would name the wrong half of the day. */
export function formatTime(value: Moment): string {
  const start = localMoment(value);
  const end = start.add(1, 'hour');
  const [half, endHalf] = [shortHalf(start.hour()), shortHalf(end.hour())];
  return `${start.format('hh:mm')}${half === endHalf ? '' : ` ${half}`} - ${end.format('hh:mm')} ${endHalf}`;
}

/** The hour of an appointment, if that is on this day. */
export const ownHourOn = (date: string, appointment?: Moment | null): Moment | undefined =>
  serverDay(appointment) === date ? hourOf(date, localMoment(appointment).utc().hour()) : undefined;

const hourOf = (date: string, hour: number | string) => momentOf(`${date} ${twoDigit(hour)}:00:00`);

/** A day's hours. `ownHour` is the member's to keep, though the server lists it as taken or not at all. */
export function hourSlots(date: string, shifts?: Shift[], ownHour?: Moment): HourSlot[] {
  const hours = (Array.isArray(shifts) ? shifts : []).map(({ from, booked }) => ({
    value: hourOf(date, from),
    booked,
  }));
  if (ownHour && !hours.some(({ value }) => value === ownHour))
    hours.unshift({ value: ownHour, booked: false });

  return hours.map(({ value, booked }) => {
    const local = localMoment(value);
    return {
      scheduleValue: value,
      viewValue: formatTime(value),
      otherDay: isoDay(local) === date ? undefined : local.format('DD / MM'),
      booked: Boolean(booked) && value !== ownHour,
    };
  });
}
