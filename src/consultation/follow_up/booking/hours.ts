import { bookedHour } from '#/consultation/shared/consultationTime';
import { getShiftsByDate } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isoDay } from '#/core/utils/dates';
import { localMoment, momentOf, serverDay } from '#/core/utils/moments';
import { twoDigit } from '#/core/utils/numbers';

export type HourSlot = {
  scheduleValue: Moment;
  /** On the phone's clock. */
  viewValue: string;
  /** Where the phone's time zone moves the hour to another day than the chosen one: that day. */
  otherDay?: string;
  booked: boolean;
};

/** The hour of an appointment that is being moved, if that is on this day. */
export const ownHourOn = (date: string | undefined, { status, scheduled_to }: Consultation) =>
  date && status === 'scheduled' && serverDay(scheduled_to) === date
    ? hourOf(date, localMoment(scheduled_to).utc().hour())
    : undefined;

const hourOf = (date: string, hour: number | string) => momentOf(`${date} ${twoDigit(hour)}:00:00`);

/** The doctor's hours on one day. Its own is the member's to keep, though the server lists it as taken or not at all. */
export async function readHours(record: Consultation, date: string): Promise<ApiResponse<HourSlot[]>> {
  const response = await getShiftsByDate({ location_id: record.location?.location_id, date });
  if (response.code !== 200) return asFailure(response);
  const shifts = response.data?.shifts;
  const hours = (Array.isArray(shifts) ? shifts : []).map(({ from, booked }) => ({
    value: hourOf(date, from),
    booked,
  }));
  const ownHour = ownHourOn(date, record);
  if (ownHour && !hours.some(({ value }) => value === ownHour))
    hours.unshift({ value: ownHour, booked: false });

  const data = hours.map(({ value, booked }) => {
    const local = localMoment(value);
    return {
      scheduleValue: value,
      viewValue: bookedHour(local),
      otherDay: isoDay(local) === date ? undefined : local.format('DD / MM'),
      booked: Boolean(booked) && value !== ownHour,
    };
  });
  return { code: 200, data };
}
