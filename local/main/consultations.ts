import type { Context } from 'hono';
import { Hono } from 'hono';

import { consultation } from '../data/consultations';
import { wholeYearsSince } from '../dates';
import type { Row } from '../query';
import { answer, deleted, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, ownPhr, type World } from '../world';

const running = ['pre_question', 'waiting_free_doctor', 'open', 'in_queue', 'in_progress', 'scheduled'];

const reasons = [
  { reason_id: 1, reason_text: 'The wait was too long', text: 'طال الانتظار' },
  { reason_id: 2, reason_text: 'I feel better', text: 'تحسنت حالتي' },
  { reason_id: 3, reason_text: 'other', text: 'سبب آخر' },
].map((reason) => ({ ...reason, reasonCategory: { id: 1, name: text('عام', 'General') } }));

/** Asking a doctor: creating, following, ending and rating a consultation. */
export function consultationRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.consultations.filter((one) => one.member_id === member_id);
  };

  const byId = (c: Context) =>
    mine(c).find((one) => String(one.consultation_id) === c.req.param('id')) ??
    refuse(404, text('هذه الاستشارة غير موجودة.', 'There is no such consultation.'));

  const success = (c: Context) => answer(c, { success: true });

  routes.get('/consultations', (c) => listed(c, mine(c)));

  routes.get('/consultations/current', (c) => {
    const current = mine(c).find((one) => running.includes(String(one.status)));
    return current
      ? answer(c, current)
      : refuse(404, text('لا توجد استشارة حالية.', 'No consultation is running.'));
  });

  routes.get('/consultations/last', (c) => {
    const last = [...mine(c)].sort((a, b) => String(b.date_added).localeCompare(String(a.date_added)))[0];
    return last
      ? answer(c, last)
      : refuse(404, text('لا توجد استشارات بعد.', 'There are no consultations yet.'));
  });

  routes.get('/consultations/follow-up-consultations', (c) =>
    listed(
      c,
      mine(c).filter((one) => one.status === 'closed' && one.recommended === 1),
    ),
  );

  routes.get('/consultations/predict-category', (c) =>
    answer(c, { category_id: 1, predefined_questions: [] }),
  );

  routes.post('/consultations', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    if (!member.canAccessService) {
      refuseFields({
        subscription: text('اشترك أولًا لتتحدث مع طبيب.', 'Subscribe first to talk to a doctor.'),
      });
    }
    const own = ownPhr(world, member);
    const id = newId(world);
    const created = consultation({
      consultation_id: id,
      member_id: member.member_id,
      phr_id: own?.phr_id ?? 0,
      patientName: own?.name,
      patientGender: own?.gender,
      patientAge: own?.date_of_birth && wholeYearsSince(own.date_of_birth),
      question: String(form.question_body ?? form.question ?? ''),
      days: 0,
      medium: form.medium ?? 'Chat',
      status: 'pre_question',
      call_completed: 0,
      location: null,
      memberServiceRating: null,
      pusherConnection: {
        channel_name: `private-consultation-${id}`,
        auth_key: 'local',
        cluster: 'local',
        use_tls: false,
      },
    });
    world.consultations.push(created);
    return answer(c, created);
  });

  routes.post('/consultations/rate', success);
  routes.post('/consultations/set-predicted-tags', success);
  routes.post('/consultations/pusher-auth', (c) => {
    sessions.member(c);
    return answer(c, { auth: 'local:accepted' });
  });
  routes.put('/consultations/switch-to-long-wait', success);

  for (const service of ['consultations', 'offline-chats', 'cdm-users', 'subscriptions']) {
    routes.get(`/${service}/reasons`, (c) => answer(c, reasons));
    routes.post(`/${service}/add-reasons`, (c) => {
      sessions.member(c);
      return success(c);
    });
  }

  routes.get('/consultations/:id', (c) => answer(c, byId(c)));

  routes.put('/consultations/:id/cancel', (c) =>
    answer(c, Object.assign(byId(c), { status: 'closed', call_completed: 0 })),
  );

  routes.put('/consultations/:id/link-with-phr', async (c) => {
    const { phr_id } = await fieldsOf(c);
    const person = world.persons.find((one) => String(one.phr_id) === String(phr_id));
    const patient = person && {
      ...person,
      age: person.date_of_birth && wholeYearsSince(person.date_of_birth),
    };
    return answer(c, Object.assign(byId(c), { phr_id, phr: patient, patient }));
  });

  // The questions are answered, so the member now waits for a doctor.
  routes.put('/consultations/:id/done-predefined-question', (c) =>
    answer(c, Object.assign(byId(c), { status: 'waiting_free_doctor' })),
  );

  routes.delete('/consultations/:id', (c) => {
    const gone = byId(c);
    world.consultations = world.consultations.filter((one) => one !== gone);
    return deleted(c);
  });

  routes.get('/consultations/:id/chat-history', (c) => {
    const { serviceQuestion, member_id } = byId(c);
    const question = (serviceQuestion as Row).question_body;
    return listed(c, [
      { message: question, sent_time: '2024-05-12 10:00:00', member_id },
      { message: 'أهلًا بك، منذ متى تشعر بذلك؟', sent_time: '2024-05-12 10:01:00', member_id: 7002 },
    ]);
  });

  routes.get('/consultations/:id/chat-history-info', (c) => {
    byId(c);
    return answer(c, []);
  });
  routes.put('/consultations/:id/chat-history-info', success);

  routes.get('/isi/symptoms', (c) => answer(c, [{ id: 1, name_ar_simplified: 'ارتفاع السكر' }]));
  routes.get('/predefined-questions', (c) => listed(c, []));
  routes.post('/consultation-predefined-questions', success);
  routes.post('/recommendations/rate', success);
  routes.put('/recommendations/:id/seen', (c) =>
    answer(c, Object.assign(byId(c), { seen_recommendation: 1 })),
  );
  routes.get('/dynamic-recommendations/questions', (c) => listed(c, []));
  routes.post('/phrs/:id/answer-dynamic-questions', success);
  routes.get('/action-timelines', (c) => listed(c, []));
  routes.post('/action-timelines/answer/:id', success);
  routes.put('/offline-chats/:id/close', success);
  routes.post('/offline-chat-service-rates', success);

  return routes;
}
