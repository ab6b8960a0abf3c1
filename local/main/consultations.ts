/*
 * Answers requests for questions and timelines with empty lists, and confirms each submission
 * without reading its body or keeping anything, so no answer sent here turns up in a later
 * request.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { answer, listed } from '../reply';

/** The questionnaires around a consultation, of which the sample has none. */
export function consultationRoutes() {
  const routes = new Hono();

  const success = (c: Context) => answer(c, { success: true });

  routes.get('/predefined-questions', (c) => listed(c, []));
  routes.post('/consultation-predefined-questions', success);
  routes.get('/dynamic-recommendations/questions', (c) => listed(c, []));
  routes.post('/phrs/:id/answer-dynamic-questions', success);
  routes.get('/action-timelines', (c) => listed(c, []));
  routes.post('/action-timelines/answer/:id', success);

  return routes;
}
