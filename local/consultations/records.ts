/*
 * Serves the consultations a member has had, with the doctor's recommendation and two documents
 * made from it. Single ones are found through byId for the signed-in member, and recommendation
 * routes add the demand that one has been written. Reads of a single consultation and the
 * documents use a copy from detailed(), while ratings, the seen mark and deletion act on the
 * stored row.
 */
import { type Context, Hono } from 'hono';

import { personRecord } from '../main/personRecord';
import { prescribedDrugs } from '../orders/pharmacy';
import { consultationsOf, ownConsultation } from '../owned';
import type { Row } from '../query';
import { answer, deleted, expanded, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { recommendationPdf } from './recommendationPdf';

/**
 * Fields of the patient's health record. The first one missing in this order is the one the member
 * is asked for.
 */
const PRESCRIPTION_NEEDS = ['national_no', 'name', 'weight', 'date_of_birth', 'nationality_id'];

/** What a member keeps of consultations: the list, each one's recommendation, and its documents. */
export function recordRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context) => consultationsOf(world, sessions.member(c));

  // An id of undefined falls back to the one in the path, also when it comes through
  // recommendedById.
  const byId = (c: Context, id: unknown = c.req.param('id')) =>
    ownConsultation(world, sessions.member(c), id);

  const recommendedById = (c: Context, id?: unknown) => {
    const one = byId(c, id);
    return one.recommended
      ? one
      : refuse(404, text('لم يكتب الطبيب توصيته بعد.', 'The doctor has not written a recommendation yet.'));
  };

  /** With the patient as the health record has them now. */
  const detailed = (one: Row): Row => {
    // If the person has been removed, the phr stored with the consultation is used. The result is
    // a new object, so the fresh phr does not overwrite the stored one.
    const person = world.persons.find(({ phr_id }) => phr_id === one.phr_id);
    return { ...one, attachment: one.attachments, phr: person ? personRecord(world, person) : one.phr };
  };

  const sendPdf = async (c: Context, title: string, record: Row) => {
    // allowExport is set when the doctor closes a consultation that took place in full.
    if (!record.allowExport)
      refuse(403, text('لا يمكن تصدير هذه التوصية.', 'This recommendation cannot be exported.'));
    return c.body(await recommendationPdf(title, record), 200, { 'content-type': 'application/pdf' });
  };

  // One that is still running or only booked is no record yet.
  routes.get('/consultations', (c) =>
    listed(
      c,
      mine(c).filter(({ status }) => status === 'closed'),
    ),
  );

  // The digits in the pattern keep paths such as /consultations/reasons from being taken for an
  // id.
  routes.get('/consultations/:id{[0-9]+}', (c) => {
    const one = byId(c);
    const consultationFdaDrugs = prescribedDrugs(one.recommendationInfo ?? {});
    return answer(c, expanded(c, { ...detailed(one), consultationFdaDrugs }, ['consultationFdaDrugs']));
  });

  routes.delete('/consultations/:id', (c) => {
    // This has to be the stored row and not a copy: indexOf compares by identity, and with -1
    // splice would remove the last consultation in the list.
    const one = byId(c);
    if (one.status !== 'closed')
      refuse(
        409,
        text('لا يمكن حذف استشارة لم تنتهِ بعد.', 'A consultation that is not over cannot be deleted.'),
      );
    // In place: the chat servers hold this list too.
    world.consultations.splice(world.consultations.indexOf(one), 1);
    return deleted(c);
  });

  routes.post('/recommendations/rate', async (c) => {
    const { consultation_id, score } = await fieldsOf(c);
    const one = recommendedById(c, consultation_id ?? '');
    // Compared strictly, because 0 is a real answer and must not pass for a missing one. The text
    // "1" is refused.
    if (score !== 0 && score !== 1)
      refuseFields({ score: text('التقييم غير صحيح.', 'The score must be 0 or 1.') });
    one.recommendationScore = score;
    return answer(c, { success: true });
  });

  routes.put('/recommendations/:id/seen', (c) => {
    recommendedById(c).seen_recommendation = 1;
    return answer(c, { success: true });
  });

  routes.get('/recommendations/:id/recommendation-pdf', (c) =>
    sendPdf(c, "Doctor's recommendation", detailed(recommendedById(c))),
  );

  routes.get('/recommendations/:id/prescription-pdf', (c) => {
    const record = detailed(recommendedById(c));
    // Checks the patient's present data, so filling in a field later is enough to get the
    // document. An empty value counts as missing: without weight and nationality_id, the refusal
    // names weight.
    const missing = PRESCRIPTION_NEEDS.find((field) => !(record.phr as Row)[field]);
    if (missing)
      refuseFields({ [missing]: text('بيانات المريض غير مكتملة.', "The patient's data is not complete.") });
    return sendPdf(c, 'Prescription', record);
  });

  return routes;
}
