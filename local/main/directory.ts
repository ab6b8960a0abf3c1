import type { Context } from 'hono';
import { Hono } from 'hono';
import { now } from '../clock';

import { directory } from '../data/directory';
import { location, locations, specialties } from '../data/locations';
import { dayText } from '../dates';
import { asText, meets, normalised, type Row, sorted } from '../query';
import { answer, fieldsOf, listed, paged, queryOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { storeFile, uploadedFile } from './files';

const DAY = 86_400_000;
const kindNames: Record<number, string> = {
  1: 'Doctors',
  2: 'Hospitals',
  3: 'Laboratories',
  6: 'Pharmacies',
};
const hours = ['09:00', '09:30', '10:00', '11:30', '13:00', '14:30', '16:00'];

/** Doctors, hospitals, laboratories and pharmacies, and the appointments that members book with them. */
export function directoryRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context): Row[] => {
    const { member_id } = sessions.member(c);
    return world.appointments.filter((one) => one.member_id === member_id);
  };

  const appointmentOf = (c: Context): Row =>
    mine(c).find((one) => String(one.appointment_id) === c.req.param('id')) ??
    refuse(404, text('هذا الموعد غير موجود.', 'There is no such appointment.'));

  const placeOf = (id: string) =>
    directory.find((place) => String(place.id) === id) ??
    refuse(404, text('هذا المكان غير موجود في الدليل.', 'This place is not in the directory.'));

  routes.get('/locations', (c) => listed(c, locations));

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
    const buckets = Object.entries(kindNames).map(([kind, key]) => ({
      key,
      doc_count: found.filter((place) => place.location_type_id === Number(kind)).length,
    }));
    return answer(c, { locationTypes: { buckets } });
  });

  routes.get('/locations/available-slots/:id', (c) => {
    placeOf(c.req.param('id'));
    const day = Date.parse(asText(queryOf(c).date)) || now();
    const tomorrow = dayText(day + DAY);
    return answer(c, {
      current_date: dayText(day),
      current_date_formatted: dayText(day),
      next_date: tomorrow,
      prev_date: dayText(day) > dayText(now()) ? dayText(day - DAY) : null,
      slots: hours.map((slot_from, place) => ({
        slot_from,
        slot_to: hours[place + 1] ?? '16:30',
        status: place === 2 ? 0 : 1,
      })),
    });
  });

  routes.get('/locations/view-by-member/:id', (c) => {
    const doctor = locations.find((place) => String(place.member_id) === c.req.param('id'));
    return doctor
      ? answer(c, doctor)
      : refuse(404, text('هذا الطبيب غير موجود.', 'There is no such doctor.'));
  });

  routes.get('/locations/:id', (c) => answer(c, placeOf(c.req.param('id'))));

  routes.get('/specialties', (c) => answer(c, specialties));

  routes.get('/appointments', (c) => listed(c, mine(c)));
  routes.get('/appointments/:id', (c) => answer(c, appointmentOf(c)));

  routes.post('/appointments', async (c) => {
    const { member_id } = sessions.member(c);
    const form = await fieldsOf(c);
    const appointment = {
      appointment_id: newId(world),
      member_id,
      appointment_date: `${form.date} ${form.slot_from}:00`,
      status: 'pending',
      visit_status: 'uncompleted',
      consultation_type: form.visit_type,
      location: placeOf(String(form.location_id)),
    };
    world.appointments.push(appointment);
    return answer(c, appointment);
  });

  routes.put('/appointments/:id', async (c) => {
    const { status, reason } = await fieldsOf(c);
    const appointment = appointmentOf(c);
    if (status !== 'cancelled' || !reason)
      refuseFields({ reason: text('يرجى تحديد سبب الإلغاء.', 'Please say why you cancel.') });
    if (appointment.status === 'cancelled')
      refuse(422, text('هذا الموعد ملغى من قبل.', 'This appointment is already cancelled.'));
    return answer(c, Object.assign(appointment, { status, reason }));
  });

  routes.get('/clinic/facilities/:phr/patient-facilities', (c) => {
    sessions.member(c);
    const clinic = location(2001);
    return listed(c, [
      {
        id: 1,
        name: text('عيادة الياسمين', 'Yasmin Clinic'),
        avatar: clinic?.avatar,
        about: clinic?.address,
        firstStaff: { qelvora_user_id: clinic?.member_id },
      },
    ]);
  });

  routes.get('/clinic/timeline/:phr/facilities/:facility/timeline', (c) => {
    sessions.member(c);
    return listed(c, [
      {
        id: 1,
        time_line_item_type_id: 2,
        submitted_at: '2024-05-12 10:30',
        relativeModel: {
          comment_type: 'comment',
          comment: text('الضغط جيد، نلتقي بعد شهر.', 'Blood pressure is good; see you in a month.'),
        },
        attachments: [],
        timeLineItemComments: [],
      },
    ]);
  });

  routes.post('/clinic/timeline/upload-attachment', async (c) => {
    sessions.member(c);
    const file = await uploadedFile(c, 'attachment');
    return answer(c, { id: newId(world), file_name: file.name, fileUrl: await storeFile(world, file) });
  });

  for (const path of ['/clinic/timeline/share-files', '/clinic/timeline/:id/add-comment']) {
    routes.post(path, (c) => {
      sessions.member(c);
      return answer(c, { success: true });
    });
  }

  return routes;
}
