/*
 * Writes what a member says about a consultation directly onto its stored row, and serves the
 * lists the member chooses from. Routes about one consultation look it up through own(), so the
 * signed-in member decides what can be found. A refusal breaks off the handler before the answer
 * is assigned, so a wrong answer is not stored.
 */
import { type Context, Hono } from 'hono';

import { reasonsFor } from '../data/reasons';
import { ownConsultation } from '../owned';
import type { Row } from '../query';
import { answer, fieldsOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';

type Fact = { _id: string; type: string; value: unknown; is_correct: boolean | null };

/**
 * Ids follow from the place in the list: the first is 701 and the third 703. Inserting a name in
 * the middle would shift the id of each one after it.
 */
const symptoms = ['صداع', 'ارتفاع الحرارة', 'سعال', 'دوار', 'غثيان', '', 'تعب عام', 'ألم في البطن'].map(
  (name, place) => ({ id: 701 + place, name_ar_simplified: name }),
);

/** What the doctor worked with in a chat that began while the service ran. */
function notedFacts(consultation: Row): Fact[] {
  // startedAt is set by the doctor's start step, so a chat that was closed while still waiting
  // yields no facts.
  if (consultation.medium !== 'Chat' || !consultation.startedAt) return [];
  const { age, gender, smoker, phr } = consultation.patient as Row;
  const { phrDiseases = [], phrDrugs = [] } = phr as Record<string, Row[]>;
  // Entries without a value are dropped before the ids are given, so the numbers have no gaps. For
  // a non-smoker with a known age, a gender and one disease, the smoker entry goes and the disease
  // becomes fact-2.
  return [
    { type: 'age', value: age },
    { type: 'gender', value: gender },
    { type: 'is_smoker', value: smoker === 'yes' && smoker },
    ...phrDiseases.map(({ disease_name }) => ({ type: 'chronic_disease', value: disease_name })),
    ...phrDrugs.map(({ drug_name }) => ({ type: 'patient_medication', value: drug_name })),
  ]
    .filter(({ value }) => value)
    .map((fact, place) => ({ ...fact, _id: `fact-${place}`, is_correct: null }));
}

/** What a member says about a consultation: symptoms while waiting, reasons, the rating, what the doctor noted. */
export function feedbackRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const own = (c: Context, id: unknown) => ownConsultation(world, sessions.member(c), id);

  // The facts are made at the first read after closing and kept on the row. Later reads must get
  // those same objects, because the member's answers are stored in them. Before closing nothing is
  // stored, and the list is empty unless the row already has one.
  const factsOf = (consultation: Row): Fact[] => {
    if (consultation.status === 'closed') consultation.chatHistoryInfo ??= notedFacts(consultation);
    return (consultation.chatHistoryInfo ?? []) as Fact[];
  };

  // Text such as "4" is accepted and turned into the number 4. A missing score becomes NaN, which
  // is in no list of allowed scores, and is refused.
  const scoreOf = (given: unknown, allowed: number[]): number =>
    allowed.includes(Number(given))
      ? Number(given)
      : refuseFields({ score: text('يرجى اختيار تقييم من 1 إلى 5.', 'Choose a rating from 1 to 5.') });

  const success = (c: Context) => answer(c, { success: true });

  for (const service of ['consultations', 'offline-chats', 'cdm-users']) {
    routes.get(`/${service}/reasons`, (c) => answer(c, reasonsFor(c.req.query('action'))));
  }

  for (const service of ['consultations', 'offline-chats']) {
    routes.post(`/${service}/add-reasons`, async (c) => {
      const { service_id, action, reason_ids, other_reason_text } = await fieldsOf(c);
      const consultation = own(c, service_id);
      const given = reasonsFor(action).filter(({ reason_id }) => idsOf(reason_ids).includes(reason_id));
      // The filter passes over unknown ids, so a shorter result betrays one: [3, 99] with only 3
      // known gives 1 against 2. The ids must be distinct, as a reason is counted once however
      // often it is named.
      if (given.length < idsOf(reason_ids).length) {
        refuseFields({ reason_ids: text('هذا السبب غير معروف.', 'There is no such reason.') });
      }
      // Replaces what was given before; it does not add to it.
      Object.assign(consultation, { memberServiceReason: given, otherReasonText: other_reason_text });
      return success(c);
    });
  }

  routes.post('/consultations/rate', async (c) => {
    const { consultation_id, score, feedback = '', reason_ids } = await fieldsOf(c);
    const consultation = own(c, consultation_id);
    // Each ending leaves the status at "closed", a cancelled or failed one too, so those can also
    // be rated.
    if (consultation.status !== 'closed') refuse(403, text('لم تنتهِ الاستشارة بعد.', 'It is not over yet.'));
    // -1 stands for a call that never took place.
    const rating_score = scoreOf(score, [-1, 1, 2, 3, 4, 5]);
    consultation.memberServiceRating = { rating_score, feedback, reason_ids: idsOf(reason_ids) };
    return success(c);
  });

  routes.post('/offline-chat-service-rates', async (c) => {
    const { service_id, rating_score, rating_feedback } = await fieldsOf(c);
    own(c, service_id).offlineChatRating = {
      rating_score: scoreOf(rating_score, [1, 2, 3, 4, 5]),
      rating_feedback,
    };
    return success(c);
  });

  routes.get('/consultations/:id/chat-history-info', (c) => answer(c, factsOf(own(c, c.req.param('id')))));

  routes.put('/consultations/:id/chat-history-info', async (c) => {
    const { id, is_correct } = await fieldsOf(c);
    const fact =
      factsOf(own(c, c.req.param('id'))).find(({ _id }) => _id === id) ??
      refuse(404, text('هذه المعلومة غير موجودة.', 'There is no such entry.'));
    // This is the stored object, so the answer shows in the next read. Until then is_correct is
    // null, which tells an unanswered fact from one marked wrong.
    fact.is_correct = Boolean(is_correct);
    return success(c);
  });

  routes.get('/isi/symptoms', (c) => answer(c, symptoms));

  routes.post('/consultations/set-predicted-tags', async (c) => {
    const { consultation_id, icd_10_ids } = await fieldsOf(c);
    const ids = idsOf(icd_10_ids);
    if (ids.length === 0)
      refuseFields({ icd_10_ids: text('يرجى اختيار عرض واحد على الأقل.', 'Choose a symptom.') });
    own(c, consultation_id).icd_10_ids = ids;
    return success(c);
  });

  return routes;
}

/**
 * Anything but an array counts as no ids at all, and ids sent as text become numbers: ["701"]
 * gives [701]. The checks above compare numbers strictly and depend on this.
 */
const idsOf = (list: unknown): number[] => (Array.isArray(list) ? list.map(Number) : []);
