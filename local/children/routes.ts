/*
 * Serves vaccines, milestones and reading matched to a child's age. Doses are kept on the child's
 * own record, while reached milestones lie together in world.reachedStages and are narrowed to the
 * family at each request. Changes look up their target among the signed-in member's persons, so an
 * id from another family ends in a refusal. The handlers count on refuse and refuseFields not
 * returning, since the next lines use the checked value at once. Ids and dates are checked before
 * anything is pushed or assigned, so a refused request leaves the lists as they were.
 */
import { type Context, Hono } from 'hono';

import { articles } from '../data/content';
import { daysAgo } from '../dates';
import { asText, type Row } from '../query';
import { questionRecord } from '../questions/records';
import { answer, deleted, fieldsOf, paged, queryOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Person } from '../types';
import { newId, type World } from '../world';
import { ageBands, developmentStages, lactationFaqs, vaccines } from './samples';

/** The band of an age tag: "child3m2w", "child2y6m" or "childage7". Other tags have none. */
function bandOf(tag = '') {
  // A number counts as years if "y" or the end of the tag follows it. So "child2y6m" gives 2 and
  // 6, "childage7" gives 7 years, and "child3m2w" skips the years and gives 3 months, its weeks
  // ignored. Groups that are absent become 0, and a tag that does not match yields the empty list,
  // which leaves isAge undefined.
  const [isAge, years = 0, months = 0] = /^child(?:age)?(?:(\d+)(?:y|$))?(?:(\d+)m)?/.exec(tag) ?? [];
  // The limits are exclusive and tried in order: 2 years and 6 months make 30, which passes 6 and
  // 12 and stops at the band below 60. Exactly 6 months belongs to the second band.
  return isAge ? ageBands.find(({ below }) => Number(years) * 12 + Number(months) < below) : undefined;
}

/** A phone's today can be the server's tomorrow. */
function dayOfDose({ taken_at }: Row, child: Person): string {
  // Dates are compared as text, which gives the right order because the pattern demands year,
  // month and day at fixed widths. A missing taken_at becomes "undefined" and fails the pattern; a
  // missing birth date becomes the empty string, which sets no lower limit.
  const day = String(taken_at);
  if (/^\d{4}-\d\d-\d\d$/.test(day) && day >= (child.date_of_birth ?? '') && day <= daysAgo(-1)) return day;
  return refuseFields({
    taken_at: text(
      'يجب أن يكون التاريخ بين يوم الولادة واليوم.',
      'The date must lie between birth and today.',
    ),
  });
}

/** What children reach and receive as they grow, and what their mothers read about it. */
export function childRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // Ownership for all the routes below rests on this filter by the session's member.
  const familyOf = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.persons.filter((person) => person.member_id === member_id);
  };
  // Number lets an id arrive as text or as a number. A missing id becomes NaN, which equals
  // nothing and so ends in the 404.
  const childOf = (c: Context, id: unknown) =>
    familyOf(c).find(({ phr_id }) => phr_id === Number(id)) ??
    refuse(404, text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.'));

  routes.get('/vaccine', (c) => answer(c, vaccines));

  routes.post('/phr-vaccinations', async (c) => {
    const form = await fieldsOf(c);
    const child = childOf(c, form.phr_id);
    const vaccineId = Number(form.qvo_vaccine_calculator_configuration_id);
    if (!vaccines.some((one) => one.qvo_vaccine_calculator_configuration_id === vaccineId))
      refuse(404, text('هذا اللقاح غير موجود.', 'There is no such vaccine.'));
    const record = {
      qvo_phr_vaccination_id: newId(world),
      qvo_vaccine_calculator_configuration_id: vaccineId,
      taken_at: dayOfDose(form, child),
    };
    // The record is complete by now: dayOfDose has run, so a bad date stops the request before the
    // list grows.
    child.phrVaccinations.push(record);
    return answer(c, record);
  });

  routes.put('/phr-vaccinations/:id', async (c) => {
    const form = await fieldsOf(c);
    // The path names only the dose, so each child is searched in turn. The child is needed too, as
    // its birth date limits the new day.
    for (const child of familyOf(c)) {
      const record = child.phrVaccinations.find(
        (one) => `${one.qvo_phr_vaccination_id}` === c.req.param('id'),
      );
      // Object.assign changes the stored record in place and touches taken_at alone.
      if (record) return answer(c, Object.assign(record, { taken_at: dayOfDose(form, child) }));
    }
    return refuse(404, text('هذا اللقاح غير مسجل.', 'This vaccination is not recorded.'));
  });

  const reached = (c: Context): Row[] => {
    // familyOf asks for a member, so it is skipped for a visitor without one, who then sees the
    // milestones with empty records.
    const family = sessions.guestOrMember(c) ? familyOf(c) : [];
    return world.reachedStages.filter((record) => family.some(({ phr_id }) => phr_id === record.phr_id));
  };
  const stageOf = (id: unknown) =>
    developmentStages.find((stage) => stage.id === Number(id)) ??
    refuse(404, text('هذه المهارة غير موجودة.', 'There is no such milestone.'));

  routes.get('/development-stages', (c) => {
    const records = reached(c);
    return answer(
      c,
      developmentStages.map((stage) => ({
        ...stage,
        phrDevelopmentStages: records.filter((one) => one.development_stage_id === stage.id),
      })),
    );
  });

  routes.get('/development-stages/:id', (c) => answer(c, stageOf(c.req.param('id'))));

  routes.post('/phr-development-stages', async (c) => {
    const form = await fieldsOf(c);
    const { phr_id } = childOf(c, form.phr_id);
    const development_stage_id = stageOf(form.development_stage_id).id;
    // A milestone counts once for each child; a brother or sister may still have the same one.
    if (reached(c).some((one) => one.phr_id === phr_id && one.development_stage_id === development_stage_id))
      refuseFields({ development_stage_id: text('هذه المهارة مسجلة من قبل.', 'This is recorded already.') });
    const record = { id: newId(world), phr_id, development_stage_id };
    world.reachedStages.push(record);
    return answer(c, record);
  });

  routes.delete('/phr-development-stages/:id', (c) => {
    // Searching the family's records alone gives another member's id the same 404 as an unknown
    // one.
    const record = reached(c).find((one) => String(one.id) === c.req.param('id'));
    if (!record) refuse(404, text('هذه المهارة غير مسجلة.', 'This milestone is not recorded.'));
    // The array is replaced, not shortened, so readers must take it from world each time.
    world.reachedStages = world.reachedStages.filter((one) => one !== record);
    return deleted(c);
  });

  routes.get('/lactation-faqs', (c) => answer(c, lactationFaqs));

  // These three answer for an age tag, and leave any other request to the subject's own routes.
  routes.get('/advices', async (c, next) => {
    const band = bandOf(c.req.query('filter[tag_name]'));
    if (!band) return next();
    const { title, tip, picture } = band;
    return paged(c, [{ title, description: tip, imageUrl: `/cdn/topics/${picture}.svg` }]);
  });

  routes.get('/articles', async (c, next) => {
    const band = bandOf(c.req.query('filter[tag_name]'));
    if (!band) return next();
    // The result follows the order of articles, not that of the ids in the band.
    const fitting = articles.filter(({ id }) => band.articles.includes(id));
    return paged(
      c,
      fitting.map((article) => ({ ...article, body_clean: article.body.replace(/<[^>]*>/g, '') })),
    );
  });

  routes.get('/questions/latest', async (c, next) => {
    const band = bandOf(asText(queryOf(c).tag));
    if (!band) return next();
    // A question needs both a topic of the band and at least one answer.
    const fitting = world.questions.filter(
      ({ sub_category_id, answers }) => band.topics.includes(sub_category_id) && answers.length > 0,
    );
    return paged(
      c,
      fitting.map((question) => questionRecord(question, sessions.guestOrMember(c))),
    );
  });

  return routes;
}
