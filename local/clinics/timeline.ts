/*
 * Lets members read what clinics recorded of their family and send files back. Files travel in two
 * steps: an upload stores the file under the member and returns an id, then sharing or commenting
 * names such ids. Both steps meet in world.clinicUploads, and the results end up in
 * world.clinicTimeline. timelineOf and uploadsOf hold the ownership checks for persons and files.
 */
import { type Context, Hono } from 'hono';

import { momentText, wallClock } from '../dates';
import { storeFile, uploadedFile } from '../main/files';
import { findOwnPerson } from '../owned';
import { answer, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { clinics } from './samples';

const LARGEST_FILE = 10 * 1_048_576;

/** The clinics' own records of their patients, and the files that patients send them. */
export function timelineRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // The person is checked before the filter, so a stranger's id gives a 404 and not an empty list.
  const timelineOf = (c: Context, phrId: unknown) => {
    if (!findOwnPerson(world, sessions.member(c), phrId))
      refuse(404, text('هذا الملف غير موجود.', 'There is no such record.'));
    return world.clinicTimeline.filter((item) => item.phr_id === Number(phrId));
  };

  const uploadsOf = (c: Context, ids: unknown) => {
    const { member_id } = sessions.member(c);
    const wanted = Array.isArray(ids) ? ids : [];
    const found = world.clinicUploads.filter(
      (file) => file.member_id === member_id && wanted.includes(file.id),
    );
    // The counts must agree, so one unknown or foreign id refuses the whole request. A repeated id
    // does too: [5, 5] asks for two and finds one. A missing or empty list is refused as well.
    if (found.length === 0 || found.length !== wanted.length)
      refuseFields({ attachment_ids: text('لم يصل أي ملف.', 'No file arrived.') });
    return found;
  };

  routes.get('/clinic/facilities/:phr/patient-facilities', (c) => {
    const items = timelineOf(c, c.req.param('phr'));
    // A clinic is listed once, however many entries it has, because the clinics are filtered and
    // not the items.
    return listed(
      c,
      clinics.filter(({ id }) => items.some((item) => item.facility_id === id)),
    );
  });

  routes.get('/clinic/timeline/:phr/facilities/:facility/timeline', (c) => {
    const items = timelineOf(c, c.req.param('phr'));
    return listed(
      c,
      items.filter((item) => String(item.facility_id) === c.req.param('facility')),
    );
  });

  routes.post('/clinic/timeline/upload-attachment', async (c) => {
    const { member_id } = sessions.member(c);
    const file = await uploadedFile(c, 'attachment');
    if (file.size > LARGEST_FILE)
      refuseFields({
        attachment: text(
          `الملف "${file.name}" أكبر من 10 ميغابايت.`,
          `The file "${file.name}" is larger than 10 MB.`,
        ),
      });
    const stored = {
      id: newId(world),
      member_id,
      file_name: file.name,
      fileUrl: await storeFile(world, file),
    };
    world.clinicUploads.push(stored);
    return answer(c, stored);
  });

  routes.post('/clinic/timeline/share-files', async (c) => {
    const { phr_id, facility_id, attachment_ids } = await fieldsOf(c);
    // Files can go only to a clinic that already has an entry for this person.
    const known =
      timelineOf(c, phr_id).find((item) => item.facility_id === Number(facility_id)) ??
      refuse(404, text('هذه العيادة غير موجودة.', 'There is no such clinic.'));
    // The time is cut to the minute, as in the sample entries. uploadsOf runs while the item is
    // built, so a refusal leaves the timeline unchanged.
    const item = {
      id: newId(world),
      phr_id: known.phr_id,
      facility_id: known.facility_id,
      time_line_item_type_id: 13,
      submitted_at: momentText(wallClock()).slice(0, 16),
      attachments: uploadsOf(c, attachment_ids),
      timeLineItemComments: [],
    };
    world.clinicTimeline.push(item);
    return answer(c, item);
  });

  routes.post('/clinic/timeline/:id/add-comment', async (c) => {
    const { phr_id, comment, attachment_ids } = await fieldsOf(c);
    const item =
      timelineOf(c, phr_id).find(({ id }) => String(id) === c.req.param('id')) ??
      refuse(404, text('هذا الطلب غير موجود.', 'There is no such request.'));
    const reply = { id: newId(world), comment, attachments: uploadsOf(c, attachment_ids) };
    // The item is the stored object itself, so the reply is kept without writing the timeline
    // back.
    item.timeLineItemComments.push(reply);
    return answer(c, reply);
  });

  return routes;
}
