import type { Context } from 'hono';
import { Hono } from 'hono';

import { answer, deleted, listed, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';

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

  routes.get('/consultations/:id', (c) => answer(c, byId(c)));

  routes.delete('/consultations/:id', (c) => {
    const gone = byId(c);
    world.consultations = world.consultations.filter((one) => one !== gone);
    return deleted(c);
  });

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

  return routes;
}
