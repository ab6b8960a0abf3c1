import { Hono } from 'hono';

import { bannersOf } from '../data/banners';
import { countries, legalTexts } from '../data/configuration';
import { asText, type Row } from '../query';
import { answer, listed, queryOf } from '../reply';
import type { Sessions } from '../sessions';
import { deliveryCities } from '../store/cities';
import type { World } from '../world';

/** What the app asks at start and around its screens: countries, legal texts, banners, app ratings. */
export function configurationRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // A member is taken to be at home, unless a journey has sent them elsewhere.
  routes.get('/countries/app-init', (c) => {
    const { start } = world.configuration;
    const home = countries[sessions.guestOrMember(c)?.country_id ?? 0]?.iso2 ?? 'JO';
    return answer(c, { ...start, userCountryCode: start.userCountryCode || home });
  });

  routes.get('/countries/:id', (c) => {
    const id = Number(c.req.param('id'));
    const cities = c.req.query('expand')?.includes('cities') ? deliveryCities(id) : undefined;
    return answer(c, { country_id: id, ...countries[id], ...world.configuration.country, cities });
  });

  routes.get('/about-uses', (c) => listed(c, legalTexts as Row[]));

  routes.get('/banners', (c) => answer(c, bannersOf(asText(queryOf(c).zone_name))));

  routes.get('/app-ratings/reasons', (c) =>
    answer(c, [{ reason_id: 1, reason_text: 'other', text: 'سبب آخر' }]),
  );
  routes.post('/app-ratings', (c) => answer(c, { success: true }));

  return routes;
}
