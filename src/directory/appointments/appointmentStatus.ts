/*
 * Sorts an appointment into a status class and derives from it what the card says and whether it
 * can be cancelled. classOf comes first; bandOf and canCancel build on it and, where time matters,
 * on hasPassed, which compares the start with the present. Nothing is cached, so a result holds
 * for the moment of the call.
 */
import dayjs from 'dayjs';

import type { Appointment } from '#/core/records/directory';
import type { TextKey } from '#/core/text/translate';
import { dayAndHour } from '#/core/time/moments';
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

/**
 * String turns a missing status into 'undefined', which the map lacks, so it becomes 'other'.
 * Lowering the case makes 'PENDING' and 'pending' one.
 */
export const classOf = ({ status }: Appointment): StatusClass =>
  classes.get(String(status).toLowerCase()) ?? 'other';

export const typeLabelOf = ({ consultation_type }: Appointment) => typeLabels.get(consultation_type);

function hasPassed({ appointment_date, location }: Appointment): boolean {
  const [day, hour] = dayAndHour(appointment_date);
  // The record states the hour at the place, so it is first moved to the phone's clock: 18:30 in
  // Dubai is 17:30 on a phone in Amman. If phoneClock gives nothing, the hour is read as the
  // phone's own.
  const start = phoneClock(day, hour, location?.country?.id) ?? dayjs(`${day} ${hour}`);
  return start.isBefore(Date.now());
}

export const canCancel = (appointment: Appointment): boolean =>
  ['pending', 'confirmed'].includes(classOf(appointment)) && !hasPassed(appointment);

/** Nobody has confirmed it, and its day has gone. */
const lapsed: Band = { icon: 'ic_appointmentRecord', title: 'StoneUncompleted', note: 'uncompletedTxt' };
const calledOff: Band = { icon: 'ic_appointmentRecord', title: 'Stonecanceled', note: 'cancellationTxt' };

/** What the top of an appointment's card says. */
export function bandOf(appointment: Appointment): Band | undefined {
  const typeLabel = typeLabelOf(appointment);
  switch (classOf(appointment)) {
    case 'pending':
      if (hasPassed(appointment)) return { ...lapsed, typeLabel: typeLabel ?? 'AnOldAppointment' };
      return {
        icon: 'ic_pedningClock',
        title: 'Awaitingconfirmation',
        typeLabel,
        note: 'appointmentPending',
      };
    // A confirmed booking keeps this title after its time, though canCancel then refuses it.
    case 'confirmed':
      return { icon: 'ic_reskinDone', title: 'bookingConfirmed', typeLabel };
    case 'cancelled':
    case 'rejected': {
      // A rejected booking from 2020 whose visit is 'uncompleted' is shown as lapsed, the same one
      // in 2099 as called off. The status 'cancelled' stays called off however old it is.
      const hasLapsed =
        appointment.visit_status === 'uncompleted' &&
        appointment.status !== 'cancelled' &&
        hasPassed(appointment);
      return { ...(hasLapsed ? lapsed : calledOff), typeLabel: typeLabel ?? 'AnOldAppointment' };
    }
    default:
      return undefined;
  }
}
