import dayjs from 'dayjs';

import type { Appointment } from '#/core/records/directory';
import type { TextKey } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayAndHour } from '#/core/utils/moments';
import { phoneClock } from '#/directory/shared/placeClock';
import type { IconName } from '#/ui/icons/registry';

export type StatusClass = 'cancelled' | 'rejected' | 'pending' | 'confirmed' | 'other';

/** Some records carry their status in Arabic. */
const classes = new Map<string, StatusClass>([
  ['cancelled', 'cancelled'],
  ['الموعد مُلغى', 'cancelled'],
  ['rejected', 'rejected'],
  ['pending', 'pending'],
  ['تحت المراجعة', 'pending'],
  ['confirmed', 'confirmed'],
]);

const typeLabels = new Map<unknown, TextKey>([
  ['Walk-in', 'appointmentClinic'],
  ['Video', 'TheDatevideo'],
]);

export type Band = { icon: IconName; title: TextKey; typeLabel?: TextKey; note?: TextKey };

export const classOf = ({ status }: Appointment): StatusClass =>
  classes.get(String(status).toLowerCase()) ?? 'other';

export const typeLabelOf = ({ consultation_type }: Appointment) => typeLabels.get(consultation_type);

/** A doctor may call late, and a patient sit in the waiting room. */
const HOURS_IT_MAY_TAKE = 2;

function hasPassed({ appointment_date, location }: Appointment): boolean {
  const [day, hour] = dayAndHour(appointment_date);
  const start = phoneClock(day, hour, location?.country) ?? dayjs(`${day} ${hour}`);
  return start.add(HOURS_IT_MAY_TAKE, 'hour').isBefore(Date.now());
}

/** One whose status this version doesn't know too: the servers refuse it where it can't be. */
export const canCancel = (appointment: Appointment): boolean =>
  !['cancelled', 'rejected'].includes(classOf(appointment)) && !hasPassed(appointment);

/** The clinic can't take it, and its hour is still ahead. */
export const isRefused = (appointment: Appointment): boolean =>
  classOf(appointment) === 'rejected' && !hasPassed(appointment);

/** Nobody has confirmed it, and its day has gone. */
const lapsed: Band = { icon: 'ic_appointmentRecord', title: 'StoneUncompleted', note: 'uncompletedTxt' };
const calledOff: Band = { icon: 'ic_appointmentRecord', title: 'Stonecanceled', note: 'cancellationTxt' };

const whileAhead: Record<Exclude<StatusClass, 'cancelled'>, Band> = {
  pending: { icon: 'ic_pedningClock', title: 'Awaitingconfirmation', note: 'appointmentPending' },
  confirmed: { icon: 'ic_reskinDone', title: 'bookingConfirmed' },
  rejected: { icon: 'ic_appointmentRecord', title: 'clinicRefuses', note: 'confirmCancelSubText' },
  other: { icon: 'ic_appointmentRecord', title: 'checkAppointment', note: 'appointmentWithoutStatus' },
};

/** What the top of an appointment's card says. */
export function bandOf(appointment: Appointment): Band {
  const status = classOf(appointment);
  const typeLabel = typeLabelOf(appointment);
  const isOver = hasPassed(appointment);
  if (!isOver && status !== 'cancelled') {
    // Who goes there tomorrow can't wait for it any longer.
    const isNear = dayAndHour(appointment.appointment_date)[0] <= isoDay(dayjs().add(1, 'day'));
    const note = status === 'pending' && isNear ? 'checkAppointment' : whileAhead[status].note;
    return { ...whileAhead[status], note, typeLabel };
  }
  if (status === 'confirmed' || status === 'other')
    return { icon: 'ic_appointmentRecord', title: 'AnOldAppointment', typeLabel };
  const wasLeftOpen = appointment.visit_status === 'uncompleted' && appointment.status !== 'cancelled';
  const hasLapsed = isOver && (status === 'pending' || wasLeftOpen);
  return { ...(hasLapsed ? lapsed : calledOff), typeLabel: typeLabel ?? 'AnOldAppointment' };
}
