/*
 * Derives a doctor's hours for a day and books one of them as a new consultation with the status
 * "scheduled". No table of free hours exists: shiftsOf works them out from the booked
 * consultations at each call. The listing and the booking both ask it, so an hour is accepted by
 * the same rule by which it was offered. A booking ends with the doctor, who waits for its hour.
 */
import { Hono } from 'hono';

import { now } from '../clock';
import { location } from '../data/locations';
import { daysAgo, dayText } from '../dates';
import { consultationsOf, noSuchConsultation } from '../owned';
import type { Row } from '../query';
import { answer, fieldsOf, languageOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { mediumAndFiles } from './consultationForm';
import { addConsultation, linkPatient } from './liveConsultation';

/** In UTC. */
const HOURS = [6, 7, 8, 9, 11, 13];
/** Another patient's, every day. */
const TAKEN = 8;

type Place = { location_id?: number; nextShift?: { date: string } | null };

/**
 * Bookings are compared with this text character by character, so the padding matters: hour 6 has
 * to read 06:00:00.
 */
const hourText = (date: string, from: number) => `${date} ${String(from).padStart(2, '0')}:00:00`;

/** A doctor's hours, and the follow-ups that are booked in them. */
export function followUpRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  /** A doctor works every day from the next shift on. */
  function shiftsOf(doctor: Place | undefined, date: string) {
    // Days are compared as text, which works because year, month and day stand in that order with
    // fixed widths. Today is ruled out, so tomorrow is the earliest day. A doctor without a next
    // shift has no hours.
    if (!doctor?.nextShift || date < doctor.nextShift.date || date <= dayText(now())) return [];
    const booked = world.consultations
      .filter(
        (one) => one.status === 'scheduled' && (one.location as Place).location_id === doctor.location_id,
      )
      .map((one) => one.scheduled_to);
    // Taken hours stay in the list with booked set, so a working day has six entries and the
    // caller must look at the flag.
    return HOURS.map((from) => ({ from, booked: from === TAKEN || booked.includes(hourText(date, from)) }));
  }

  routes.get('/locations/date-available-shifts', (c) => {
    const { location_id, date = '' } = c.req.query();
    const doctor =
      location(Number(location_id)) ?? refuse(404, text('الطبيب غير موجود.', 'There is no such doctor.'));
    // Checks only the shape, which the text comparison in shiftsOf relies on.
    if (!/^\d{4}-\d\d-\d\d$/.test(date)) refuseFields({ date: text('يرجى اختيار اليوم.', 'Choose a day.') });
    return answer(c, { shifts: shiftsOf(doctor, date) });
  });

  routes.get('/consultations/follow-up-consultations', (c) => {
    const { member_id } = sessions.member(c);
    const since = daysAgo(30);
    // date_added is text as well, so both the limit of 30 days and the order, newest first, come
    // from comparing strings.
    const rows = world.consultations
      .filter((one) => one.member_id === member_id && one.status === 'closed' && one.recommended === 1)
      .filter((one) => String(one.date_added) >= since)
      .sort((a, b) => String(b.date_added).localeCompare(String(a.date_added)));
    return listed(c, rows);
  });

  routes.post('/consultations', async (c, next) => {
    const form = await fieldsOf(c);
    // One that starts now is another subject's.
    if (!form.scheduled_to) return next();

    const member = sessions.member(c);
    const mine = consultationsOf(world, member);
    const parent =
      mine.find(
        (one) => one.consultation_id === Number(form.follow_up_consultation_id) && one.status === 'closed',
      ) ?? noSuchConsultation();
    const doctor = location(Number((parent.location as Place | null)?.location_id));
    const date = String(form.scheduled_to).slice(0, 10);
    // Only an exact match counts. 10:00:00 is not among the hours and 09:30:00 is not a full one,
    // so neither finds a shift, and both are refused like a taken hour.
    const shift = shiftsOf(doctor, date).find(({ from }) => hourText(date, from) === form.scheduled_to);

    const objections = [
      [
        !member.canAccessService,
        'subscription',
        'يلزم اشتراك لحجز متابعة.',
        'A follow-up needs a subscription.',
      ],
      [
        mine.some((one) => one.status === 'scheduled'),
        'scheduled_to',
        'لديك متابعة محجوزة.',
        'You have a follow-up booked.',
      ],
      [!shift || shift.booked, 'scheduled_to', 'هذا الموعد لم يعد متاحاً.', 'This hour is no longer free.'],
    ] as const;
    // The first objection that holds is the only one reported, since refuseFields does not return.
    // Their order therefore decides what the member reads: the subscription comes before the hour.
    for (const [holds, field, ar, en] of objections) if (holds) refuseFields({ [field]: text(ar, en) });

    // mediumAndFiles runs while the arguments are built, before anything is added, so a wrong
    // medium or a lost file leaves no booking behind.
    const booked = bookFollowUp(world, parent, String(form.scheduled_to), {
      question: String(form.consultation ?? ''),
      language: languageOf(c),
      ...mediumAndFiles(world, member.member_id, form),
    });
    return answer(c, booked);
  });

  return routes;
}

/** Books an hour with the doctor of `parent`, for the same patient. */
export function bookFollowUp(world: World, parent: Row, scheduled_to: string, fields: Row = {}) {
  // Both are looked up before the consultation is added; otherwise a missing patient would leave a
  // half-made row in the list.
  const member = world.members.find((one) => one.member_id === parent.member_id);
  const person = world.persons.find((one) => one.phr_id === parent.phr_id);
  if (!member || !person) refuse(404, text('المريض غير موجود.', 'The patient is gone.'));
  // Order matters here: `fields` may replace the parent's medium and question, but not the status,
  // hour, parent or doctor set below it. accept() prefers scheduledWithLocation to the entry of
  // the doctor on duty, which keeps the follow-up with the parent's doctor.
  const booked = addConsultation(world, member, {
    medium: String(parent.medium),
    question: String((parent.serviceQuestion as Row).question_body),
    ...fields,
    status: 'scheduled',
    scheduled_to,
    parent_consultation_id: parent.consultation_id,
    location: parent.location,
    scheduledWithLocation: parent.location,
  });
  linkPatient(world, booked, person);
  // Last, so that the record the doctor is given already has its patient.
  world.doctor.expect(booked);
  return booked;
}
