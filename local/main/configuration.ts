import { Hono } from 'hono';

import { bannersOf } from '../data/banners';
import { countries, legalTexts } from '../data/configuration';
import { asText, type Row } from '../query';
import { answer, listed, queryOf } from '../reply';
import type { World } from '../world';

/** What the app asks at start and around its screens: countries, legal texts, banners, app ratings. */
export function configurationRoutes(world: World) {
  const routes = new Hono();

  routes.get('/countries/app-init', (c) => answer(c, world.configuration.start));

  routes.get('/countries/:id', (c) => {
    const id = Number(c.req.param('id'));
    return answer(c, { country_id: id, ...countries[id], ...world.configuration.country });
  });

  routes.get('/about-uses', (c) => listed(c, legalTexts as Row[]));

  routes.get('/banners', (c) => answer(c, bannersOf(asText(queryOf(c).zone_name))));

  routes.get('/app-ratings/reasons', (c) =>
    answer(c, [{ reason_id: 1, reason_text: 'other', text: 'سبب آخر' }]),
  );
  routes.post('/app-ratings', (c) => answer(c, { success: true }));

  return routes;
}
