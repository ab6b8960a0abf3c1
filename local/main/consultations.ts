import type { Context } from 'hono';
import { Hono } from 'hono';

import { momentAgo } from '../dates';
import { answer, listed } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';

/** Asking a doctor: creating, following, ending and rating a consultation. */
export function consultationRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.consultations.filter((one) => one.member_id === member_id);
  };

  const success = (c: Context) => answer(c, { success: true });


  routes.get('/predefined-questions', (c) => listed(c, []));
  routes.post('/consultation-predefined-questions', success);
  routes.get('/dynamic-recommendations/questions', (c) => listed(c, []));
  routes.post('/phrs/:id/answer-dynamic-questions', success);
  routes.get('/action-timelines', (c) => listed(c, []));
  routes.post('/action-timelines/answer/:id', success);

  return routes;
}
