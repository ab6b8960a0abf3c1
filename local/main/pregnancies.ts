/*
 * Serves the vaccine list and the developmental stages, and records what a member's children have
 * received or reached. The session gives the member, and the member's id picks the persons whose
 * records may be read or changed. Vaccinations hang on the person itself, while reached stages sit
 * in one list for the whole world and are tied to a person by phr_id.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { developmentStages, vaccines } from '../data/children';
import type { Row } from '../query';
import { answer, deleted, fieldsOf, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';

/** What children reach and receive as they grow. */
export function growingRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // Ids are compared as text, because a path or form may carry a number as a string. A person of
  // another member gets the same 404 as one that does not exist.
  const personOf = (c: Context, id: unknown) => {
    const { member_id } = sessions.member(c);
    const person = world.persons.find(
      (one) => String(one.phr_id) === String(id) && one.member_id === member_id,
    );
    return person ?? refuse(404, text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.'));
  };

  /** A report about a post of the mothers' community. */
  routes.post('/pregnancies/pis-report-issue', (c) => {
    sessions.member(c);
    return answer(c, { success: true });
  });

  routes.get('/vaccine', (c) => answer(c, vaccines));

  routes.post('/phr-vaccinations', async (c) => {
    const form = await fieldsOf(c);
    const record = { qvo_phr_vaccination_id: newId(world), ...form };
    personOf(c, form.phr_id).phrVaccinations.push(record);
    return answer(c, record);
  });

  routes.put('/phr-vaccinations/:id', async (c) => {
    const { member_id } = sessions.member(c);
    const record = world.persons
      .filter((person) => person.member_id === member_id)
      .flatMap((person) => person.phrVaccinations)
      .find((one) => String(one.qvo_phr_vaccination_id) === c.req.param('id'));
    if (!record) refuse(404, text('هذا اللقاح غير مسجل.', 'This vaccination is not recorded.'));
    // Only taken_at is read from the body; the other fields of the record stay as they were.
    return answer(c, Object.assign(record, { taken_at: (await fieldsOf(c)).taken_at }));
  });

  // A stage stored with phr_id '12' still matches child 12, since it is turned into a number
  // first.
  const reached = (c: Context): Row[] => {
    const member = sessions.guestOrMember(c);
    const children = world.persons.filter((person) => person.member_id === member?.member_id);
    return world.reachedStages.filter((stage) =>
      children.some((child) => child.phr_id === Number(stage.phr_id)),
    );
  };

  routes.get('/development-stages', (c) =>
    answer(
      c,
      developmentStages.map((stage) => ({
        ...stage,
        phrDevelopmentStages: reached(c).filter((one) => Number(one.development_stage_id) === stage.id),
      })),
    ),
  );

  // An unknown id is answered with an empty object, not with a 404.
  routes.get('/development-stages/:id', (c) =>
    answer(c, developmentStages.find((stage) => String(stage.id) === c.req.param('id')) ?? {}),
  );

  routes.post('/phr-development-stages', async (c) => {
    const form = await fieldsOf(c);
    // Called for its refusal alone: a stage for someone else's child stops here, before anything
    // is stored.
    personOf(c, form.phr_id);
    const record = { id: newId(world), ...form };
    world.reachedStages.push(record);
    return answer(c, record);
  });

  routes.delete('/phr-development-stages/:id', (c) => {
    // Searching the caller's own stages keeps those of other families out of reach.
    const record = reached(c).find((one) => String(one.id) === c.req.param('id'));
    if (!record) refuse(404, text('هذه المهارة غير مسجلة.', 'This milestone is not recorded.'));
    world.reachedStages = world.reachedStages.filter((one) => one !== record);
    return deleted(c);
  });

  return routes;
}
