/*
 * Takes a member's question up to the point where a doctor receives it. A consultation is created,
 * linked with a patient from her health record, and handed to `world.doctor` once the questions
 * asked beforehand are done. The status decides which steps are open: linking and finishing the
 * questions need one from `LIVE`, and a new consultation is refused while another is running.
 * Routes look the consultation up among the member's own at each request and keep no state here.
 */
import { type Context, Hono } from 'hono';
import { consultationsOf, findOwnPerson, ownConsultation } from '../owned';
import { normalised } from '../query';
import { channelAuthorisation } from '../realtime/authorise';
import { answer, fieldsOf, languageOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { mediumAndFiles } from './consultationForm';
import { addConsultation, type LiveConsultation, linkPatient } from './liveConsultation';

/**
 * Statuses that count as running. 'scheduled' is not among them, so a booked consultation does not
 * stop a member from asking a new question.
 */
const LIVE = ['pre_question', 'waiting_free_doctor', 'open', 'in_queue', 'in_progress'];

/** What the server would ask back, for a question in which one of these words stands. */
const categories = [
  {
    category_id: 7,
    words: ['سكر', 'diabetes', 'sugar'],
    questions: [
      text('هل سبق أن شُخّصت الحالة بالسكري؟', 'Has diabetes been diagnosed before?'),
      text('هل قِيس مستوى السكر اليوم؟', 'Has the blood sugar been measured today?'),
    ],
  },
  {
    category_id: 9,
    words: ['ضغط', 'pressure'],
    questions: [text('هل قِيس ضغط الدم اليوم؟', 'Has the blood pressure been measured today?')],
  },
];

/** From the question to the waiting room: creating a consultation, naming its patient, giving it up. */
export function askingRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context) => consultationsOf(world, sessions.member(c)) as LiveConsultation[];
  // The one consultation that blocks a new one, and that the routes without an id work on.
  const running = (c: Context) => mine(c).find(({ status }) => LIVE.includes(status));
  const byId = (c: Context) =>
    ownConsultation(world, sessions.member(c), c.req.param('id')) as LiveConsultation;
  // For steps that make sense only before the end: any status outside `LIVE` gives a 403.
  const liveById = (c: Context) =>
    LIVE.includes(byId(c).status)
      ? byId(c)
      : refuse(403, text('انتهت هذه الاستشارة.', 'This consultation is over.'));

  routes.get('/consultations/current', (c) => {
    // A running consultation comes before a scheduled one, wherever they stand in the list.
    const current = running(c) ?? mine(c).find(({ status }) => status === 'scheduled');
    return answer(c, current ?? refuse(404, text('لا توجد استشارة حالية.', 'No consultation is running.')));
  });

  routes.get('/consultations/last', (c) => {
    // The newest date comes first; with equal dates, the higher id wins.
    const [last] = mine(c).sort(
      (a, b) =>
        String(b.date_added).localeCompare(String(a.date_added)) || b.consultation_id - a.consultation_id,
    );
    return answer(c, last ?? refuse(404, text('لا توجد استشارات بعد.', 'There are no consultations yet.')));
  });

  routes.get('/consultations/predict-category', (c) => {
    const question = normalised(c.req.query('question_body'));
    // The first category with a matching word wins, so a question with both 'sugar' and 'pressure'
    // gets 7. Words also match inside longer ones. Without a match the answer is category 1 and no
    // questions.
    const found = categories.find(({ words }) => words.some((word) => question.includes(word)));
    return answer(c, {
      category_id: found?.category_id ?? 1,
      predefined_questions: (found?.questions ?? []).map((one) => ({ question: one })),
    });
  });

  routes.post('/consultations', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    const question = String(form.consultation ?? '');
    // Each row holds a test, the form field to blame and the message in two languages. The order
    // matters, because only the first objection that holds is reported: a member without access
    // hears of the subscription before her phone.
    const objections = [
      [
        !member.canAccessService,
        'subscription',
        'يلزم الاشتراك أولًا للتحدث مع طبيب.',
        'Subscribe first to talk to a doctor.',
      ],
      [!member.phone_verified, 'phone', 'أكّد رقم هاتفك أولًا.', 'Verify your phone number first.'],
      [!question, 'consultation', 'يرجى كتابة السؤال أولًا.', 'Write your question first.'],
      [running(c), 'consultation', 'لديك استشارة جارية.', 'You have a consultation running.'],
    ] as const;
    for (const [holds, field, ar, en] of objections) if (holds) refuseFields({ [field]: text(ar, en) });

    // Fields after the spread win over those of the same name from `mediumAndFiles`. The defaults
    // stand in for null as well as for a missing field.
    return answer(
      c,
      addConsultation(world, member, {
        question,
        ...mediumAndFiles(world, member.member_id, form),
        language: languageOf(c),
        language_id: form.language_id ?? 1,
        parent_consultation_id: form.parent_consultation_id ?? null,
        qvo_consultation_category_id: form.qvo_consultation_category_id ?? 1,
      }),
    );
  });

  routes.put('/consultations/:id/link-with-phr', async (c) => {
    // A consultation is linked once: with a `phr_id` already set, even the same person is refused,
    // and this is checked before the person is looked up.
    const consultation = liveById(c);
    const { phr_id } = await fieldsOf(c);
    // The app looks for this text, so it is the same in both languages.
    if (consultation.phr_id) refuse(403, 'Consultation already has phr_id');
    // Searches with the member at hand, so the id must name a person of her own record.
    const person = findOwnPerson(world, sessions.member(c), phr_id);
    if (!person)
      refuse(404, text('هذا الشخص ليس في سجلك الطبي.', 'This person is not in your health record.'));
    linkPatient(world, consultation, person);
    return answer(c, consultation);
  });

  routes.put('/consultations/:id/done-predefined-question', (c) => {
    const consultation = liveById(c);
    // The patient comes from the earlier link and not from this request, so linking has to happen
    // first.
    const person = world.persons.find((one) => one.phr_id === consultation.phr_id);
    if (!person) refuseFields({ phr_id: text('يرجى اختيار المريض أولًا.', 'Choose the patient first.') });
    // Only this status hands the consultation to the doctor. A call in a later live status answers
    // success and changes nothing.
    if (consultation.status === 'pre_question') {
      // With the answers that were given since the link.
      linkPatient(world, consultation, person);
      // Comes after the link, so that the doctor receives the patient's latest answers.
      world.doctor.receive(consultation);
    }
    return answer(c, { success: true });
  });

  routes.put('/consultations/:id/cancel', (c) => {
    // Uses `byId` and not `liveById`, because a scheduled consultation can be cancelled too and is
    // not in `LIVE`.
    const consultation = byId(c);
    // A member who hangs up has had the consultation.
    world.doctor.close(consultation.status === 'in_progress' ? 'completed' : 'cancelled', consultation);
    return answer(c, consultation);
  });

  routes.put('/consultations/switch-to-long-wait', (c) => {
    // The path names no consultation, so the running one is meant; a scheduled one does not count
    // here.
    const consultation =
      running(c) ?? refuse(404, text('لا توجد استشارة حالية.', 'No consultation is running.'));
    consultation.longWaitInfo = { isLongWait: true };
    return answer(c, { success: true });
  });

  // A member may listen only to a channel that one of her own consultations carries. One without a
  // `pusherConnection` matches no channel name.
  routes.post(
    '/consultations/pusher-auth',
    channelAuthorisation(world, sessions, (member, channel) =>
      (consultationsOf(world, member) as LiveConsultation[]).some(
        (one) => one.pusherConnection?.channel_name === channel,
      ),
    ),
  );

  return routes;
}
