/*
 * Works out a doctor's bookable times for a day from a fixed timetable, the appointments in world
 * and the clock. slotDay settles the day and its neighbours, then slotsOf marks each time 1 for
 * free or 0 for taken.
 */
import { now } from '../clock';
import { DAY, dayText, momentText, wallClock } from '../dates';
import type { Row } from '../query';
import { text } from '../reply';
import type { World } from '../world';

/**
 * As getUTCDay counts, with Sunday as 0.
 */
const FRIDAY = 5;
const SLOT = 30 * 60_000;
const starts: Record<string, string[]> = {
  'Walk-in': ['09:00', '09:30', '10:00', '10:30', '11:30', '12:00', '13:00', '14:30', '16:00'],
  Video: ['17:00', '17:30', '18:00', '18:30', '19:00', '19:30'],
};

/** A doctor's times for one type of visit on one day. Those that have passed or are booked are taken. */
export function slotsOf(world: World, place: Row, type: string, date: string) {
  const isOffered = (place.availableAppointmentTypes as string[]).includes(type);
  // A visit type not offered, a Friday or an unknown type gives an empty list, not an error.
  const times = isOffered && new Date(date).getUTCDay() !== FRIDAY ? (starts[type] ?? []) : [];
  return times.map((slot_from, position) => {
    // The local time is read as if it were UTC, so it must be compared with wallClock(), not
    // now().
    const start = Date.parse(`${date}T${slot_from}:00Z`);
    const isBooked = world.appointments.some(
      (one) =>
        (one.location as Row).id === place.id &&
        one.appointment_date === momentText(start) &&
        one.status !== 'cancelled',
    );
    // Other patients have the third time of every day.
    const isFree = start > wallClock() && !isBooked && position !== 2;
    return { slot_from, slot_to: momentText(start + SLOT).slice(11, 16), status: Number(isFree) };
  });
}

export function slotDay(world: World, place: Row, type: string, asked: string) {
  // A date that cannot be read gives NaN and falls back to today.
  const day = Date.parse(asked) || now();
  const title = (locale: string) =>
    new Date(day).toLocaleDateString(locale, {
      weekday: 'long',
      day: 'numeric',
      month: 'long',
      timeZone: 'UTC',
    });
  // There is no way back from today or an earlier day.
  return {
    current_date: dayText(day),
    current_date_formatted: text(title('ar-u-nu-latn'), title('en-GB')),
    next_date: dayText(day + DAY),
    prev_date: dayText(day) > dayText(now()) ? dayText(day - DAY) : null,
    slots: slotsOf(world, place, type, dayText(day)),
  };
}
