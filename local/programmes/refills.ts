/*
 * Serves the booking, reading and cancelling of appointments from the lists held in `world`.
 * Routes that touch an appointment or a person first check that the person belongs to the
 * signed-in member. The free hours are worked out afresh from the doctor's timetable and the
 * upcoming appointments, both when they are listed and when one is booked. Timetables use the
 * service's clock and stored appointments the members' time, so the two meet as timestamps from
 * `startOf`.
 */
import { type Context, Hono } from 'hono';

import { now } from '../clock';
import { location } from '../data/locations';
import { dayText } from '../dates';
import { answer, fieldsOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import {
  enrolmentOf,
  isUpcoming,
  nextRefillOf,
  personOf,
  type Refill,
  refuseStranger,
  startOf,
} from './records';

/**
 * `getUTCDay` counts from Sunday as 0.
 */
const FRIDAY = 5;

/** The app looks for this text, so it is the same in both languages. */
const HAS_APPOINTMENT = 'Current phr already have an appointment';

/** The hours at which each doctor begins an appointment, on the service's clock. The last is after the members' midnight. */
const workingHours: Record<number, string[]> = {
  2002: ['06:00', '07:00', '08:00', '11:00', '12:00', '16:00', '21:30'],
  2004: ['07:30', '08:30', '13:00', '14:00'],
};

/** Appointments with the doctors of the diabetes programme. */
export function refillRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  // Taken once, so the routes change these lists in place; a new object put in `world.programmes`
  // later would go unnoticed here.
  const { programmes } = world;

  const own = (c: Context, phrId: unknown) => personOf(world.persons, sessions.member(c).member_id, phrId);

  function refillOf(c: Context, id: unknown): Refill {
    const refill =
      programmes.refills.find((one) => String(one.tw_user_refill_id) === id) ??
      refuse(404, text('هذا الموعد غير موجود.', 'There is no such appointment.'));
    // Called for its refusal alone: an appointment of another member's person ends here with a
    // 404.
    own(c, refill.phr_id);
    return refill;
  }

  // A cancelled appointment stays in the list but is no longer upcoming. That frees its hour, lets
  // the person book again and makes a second cancel fail with 422.
  function cancel(c: Context, id: unknown): void {
    const refill = refillOf(c, id);
    if (!isUpcoming(refill)) refuse(422, text('هذا الموعد انتهى أو أُلغي.', 'This appointment is over.'));
    refill.status = 'cancelled';
  }

  // An unknown doctor has no hours. An empty or unreadable day has none either, as its starts are
  // NaN and fail the comparison with now.
  function freeHours(doctorId: number, day: string): { from: string; start: number }[] {
    if (new Date(day).getUTCDay() === FRIDAY) return [];
    // Members' time is turned into timestamps here: an appointment stored as 14:00 takes the
    // doctor's 11:00.
    const taken = programmes.refills
      .filter((one) => one.location_id === doctorId && isUpcoming(one))
      .map((one) => startOf(one.refill_date));
    return (workingHours[doctorId] ?? [])
      .map((from) => ({ from, start: Date.parse(`${day} ${from}Z`) }))
      .filter(({ start }) => start > now() && !taken.includes(start));
  }

  routes.get('/locations/available-cdm-doctors', (c) =>
    answer(c, Object.keys(workingHours).map(Number).map(location)),
  );

  routes.get('/locations/available-cdm-slots', (c) => {
    const hours = freeHours(Number(c.req.query('location_id')), c.req.query('date') ?? '');
    return answer(
      c,
      hours.map(({ from }) => ({ from })),
    );
  });

  // The checks go from the person to the enrolment, then to an existing appointment and last to
  // the hour, so the first that fails names the reason.
  routes.post('/cdm-users/request-refill', async (c) => {
    const form = await fieldsOf(c);
    const { phr_id } = own(c, form.phr_id);
    if (!enrolmentOf(programmes, phr_id)) refuseStranger();
    if (nextRefillOf(programmes, phr_id)) refuseFields({ phr_id: HAS_APPOINTMENT });
    const location_id = Number(form.location_id);
    const refill_date = String(form.refill_date);
    const start = startOf(refill_date);
    // An unreadable date makes `start` NaN, which the first test catches before `dayText` gets it.
    // A member's 00:30 is 21:30 of the day before on the service's clock, the last hour of doctor
    // 2002.
    if (!start || !freeHours(location_id, dayText(start)).some((hour) => hour.start === start)) {
      refuseFields({ refill_date: text('لم يعد هذا الموعد متاحًا.', 'This time is no longer free.') });
    }
    const refill: Refill = {
      tw_user_refill_id: newId(world),
      phr_id,
      location_id,
      refill_date,
      status: 'pending',
    };
    // Nothing is awaited between the checks and this push, so no other request can take the hour
    // in between.
    programmes.refills.push(refill);
    return answer(c, refill);
  });

  routes.get('/cdm-users/refill-status/:id', (c) => {
    const refill = refillOf(c, c.req.param('id'));
    return answer(c, { ...refill, location: location(refill.location_id) });
  });

  routes.post('/cdm-users/cancel-refill/:id', (c) => {
    cancel(c, c.req.param('id'));
    return answer(c, { success: true });
  });

  // These two are read without their status, so the body has its own.
  routes.post('/cdm-user/cancel-refill', (c) => {
    cancel(c, c.req.query('refill_id'));
    return answer(c, { code: 200, message: [] });
  });

  // Books nothing and just tells whether the person could book. An existing appointment is
  // reported as a 422 inside the body, while a stranger is still refused outright.
  routes.post('/cdm-user/request-refill', (c) => {
    const { phr_id } = own(c, c.req.query('phr_id'));
    if (!enrolmentOf(programmes, phr_id)) refuseStranger();
    const isBooked = nextRefillOf(programmes, phr_id);
    return answer(c, isBooked ? { code: 422, message: [HAS_APPOINTMENT] } : { code: 200, message: [] });
  });

  return routes;
}
