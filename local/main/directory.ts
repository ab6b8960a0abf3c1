/*
 * Serves the directory of medical places and lets members book and cancel appointments. A booking
 * is checked against the slots of the place and then added to `world.appointments`, the same list
 * that the appointment routes read back for the caller. `appointmentOf` and `placeOf` refuse what
 * they do not find, so handlers go on with a row in hand.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';
import { slotDay, slotsOf } from '../clinics/slots';

import { directory } from '../data/directory';
import { locations, specialties } from '../data/locations';
import { asText, meets, normalised, type Row, sorted } from '../query';
import { answer, fieldsOf, listed, paged, queryOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';

/**
 * Keyed by `location_type_id`; the names become the bucket keys of the search. A place of another
 * type can be found but is counted in no bucket.
 */
const kindNames: Record<number, string> = {
  1: 'Doctors',
  2: 'Hospitals',
  3: 'Laboratories',
  6: 'Pharmacies',
};

/** Doctors, hospitals, laboratories and pharmacies, and the appointments that members book with them. */
export function directoryRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context): Row[] => {
    const { member_id } = sessions.member(c);
    return world.appointments.filter((one) => one.member_id === member_id);
  };

  // Looks only among the caller's own appointments, so one that belongs to another member gives
  // the same 404 as one that does not exist.
  const appointmentOf = (c: Context): Row =>
    mine(c).find((one) => String(one.appointment_id) === c.req.param('id')) ??
    refuse(404, text('هذا الموعد غير موجود.', 'There is no such appointment.'));

  const placeOf = (id: string) =>
    directory.find((place) => String(place.id) === id) ??
    refuse(404, text('هذا المكان غير موجود في الدليل.', 'This place is not in the directory.'));

  routes.get('/locations', (c) => listed(c, locations));

  // Gives either a sorted page of places or, with `facet` set to `true`, just the number found of
  // each kind. Sorting runs from the last field to the first: for `x,y` it sorts by y, then by x.
  routes.get('/locations/elastic-search', (c) => {
    const { keyword, filter, facet, sort } = queryOf(c);
    // An empty choice in the filter means "any".
    const chosen =
      typeof filter === 'object' ? Object.entries(filter).filter(([, value]) => value !== '') : [];
    const found = directory.filter(
      (place) =>
        normalised(`${place.name_ar} ${place.name_en}`).includes(normalised(keyword)) &&
        meets(place, Object.fromEntries(chosen)),
    );
    // The most significant field comes first, so it sorts last.
    if (facet !== 'true') return paged(c, asText(sort).split(',').reduceRight(sorted, found));
    // Counts cover everything found, not one page, and a kind without a match stays in with 0.
    // Object keys are strings, hence the `Number`.
    const buckets = Object.entries(kindNames).map(([kind, key]) => ({
      key,
      doc_count: found.filter((place) => place.location_type_id === Number(kind)).length,
    }));
    return answer(c, { locationTypes: { buckets } });
  });

  routes.get('/locations/available-slots/:id', (c) => {
    const { visit_type, date } = queryOf(c);
    return answer(c, slotDay(world, placeOf(c.req.param('id')), asText(visit_type), asText(date)));
  });

  routes.get('/locations/view-by-member/:id', (c) => {
    const doctor = locations.find((place) => String(place.member_id) === c.req.param('id'));
    return doctor
      ? answer(c, doctor)
      : refuse(404, text('هذا الطبيب غير موجود.', 'There is no such doctor.'));
  });

  // Must come after `/locations/elastic-search`, which has the same number of segments and would
  // be read as an id.
  routes.get('/locations/:id', (c) => answer(c, placeOf(c.req.param('id'))));

  routes.get('/specialties', (c) => answer(c, specialties));

  routes.get('/appointments', (c) => listed(c, mine(c)));
  routes.get('/appointments/:id', (c) => answer(c, appointmentOf(c)));

  routes.post('/appointments', async (c) => {
    const { member_id } = sessions.member(c);
    const form = await fieldsOf(c);
    const place = placeOf(String(form.location_id));
    // The slots are worked out again at booking, so a time counts only if it is listed for this
    // place, visit type and date with status 1.
    const slots = slotsOf(world, place, String(form.visit_type), String(form.date));
    if (!slots.some(({ slot_from, status }) => slot_from === form.slot_from && status === 1))
      refuseFields({ slot_from: text('هذا الموعد لم يعد متاحاً.', 'This time is no longer free.') });
    // Only the seconds are added to the time, so `slot_from` has to be hours and minutes.
    // `location` refers to the directory's own row, not to a copy.
    const appointment = {
      appointment_id: newId(world),
      member_id,
      appointment_date: `${form.date} ${form.slot_from}:00`,
      status: 'pending',
      visit_status: 'uncompleted',
      consultation_type: form.visit_type,
      location: place,
    };
    world.appointments.push(appointment);
    return answer(c, appointment);
  });

  routes.put('/appointments/:id', async (c) => {
    const { status, reason } = await fieldsOf(c);
    // Looked up before the form is checked, so an unknown id gives 404 even when the reason is
    // missing.
    const appointment = appointmentOf(c);
    // Cancelling is the only change accepted: another status is refused in the same way as a
    // missing reason.
    if (status !== 'cancelled' || !reason)
      refuseFields({ reason: text('يرجى تحديد سبب الإلغاء.', 'Please say why you cancel.') });
    if (appointment.status === 'cancelled')
      refuse(422, text('هذا الموعد ملغى من قبل.', 'This appointment is already cancelled.'));
    // Changes the stored appointment in place, so it stays in the member's list as cancelled. Only
    // `status` and `reason` are taken from the form; its other fields are ignored.
    return answer(c, Object.assign(appointment, { status, reason }));
  });

  return routes;
}
