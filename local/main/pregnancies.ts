import type { Context } from 'hono';
import { Hono } from 'hono';
import { now } from '../clock';

import { developmentStages, vaccines } from '../data/children';
import { dayText } from '../dates';
import { asText, type Row } from '../query';
import { answer, deleted, fieldsOf, paged, queryOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { personRecord, pregnancyAge, pregnancyRecord } from './personRecord';

/** Pregnancies, and what children reach and receive as they grow. */
export function pregnancyRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const personOf = (c: Context, id: unknown) => {
    const { member_id } = sessions.member(c);
    const person = world.persons.find(
      (one) => String(one.phr_id) === String(id) && one.member_id === member_id,
    );
    return person ?? refuse(404, text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.'));
  };

  routes.get('/pregnancies', (c) => {
    const person = personOf(c, queryOf(c).phr_id);
    return paged(c, world.pregnancies.filter((one) => one.phr_id === person.phr_id).map(pregnancyRecord));
  });

  routes.get('/pregnancies/calculate-pregnancy-age', (c) => {
    const day = asText(queryOf(c).date_of_last_period_first_day);
    if (!day) refuseFields({ date_of_last_period_first_day: text('التاريخ مطلوب.', 'The date is missing.') });
    const age = pregnancyAge(day);
    return answer(c, { ...age, size_image: `/cdn/weeks/${age.current_week}.svg` });
  });

  routes.post('/pregnancies', async (c) => {
    const form = await fieldsOf(c);
    const person = personOf(c, form.phr_id);
    const day = String(form.date_of_last_period_first_day ?? '').slice(0, 10);
    if (!day) refuseFields({ date_of_last_period_first_day: text('التاريخ مطلوب.', 'The date is missing.') });
    if (person.gender === 'male')
      refuseFields({
        phr_id: text('لا يمكن تسجيل حمل لهذا الشخص.', 'A pregnancy cannot be recorded for this person.'),
      });
    const active = world.pregnancies.find((one) => one.phr_id === person.phr_id && one.status === 'active');
    if (active) active.date_of_last_period_first_day = day;
    else {
      world.pregnancies.push({
        id: newId(world),
        phr_id: person.phr_id,
        status: 'active',
        date_of_last_period_first_day: day,
        end_date: null,
        baby_gender: null,
        childbirth: null,
        miscarriage: 0,
      });
    }
    person.having_pregnancy = 'yes';
    return answer(c, personRecord(world, person));
  });

  routes.put('/pregnancies/end-pregnancy/:phr_id', async (c) => {
    const person = personOf(c, c.req.param('phr_id'));
    const active = world.pregnancies.find((one) => one.phr_id === person.phr_id && one.status === 'active');
    if (!active) refuse(404, text('لا يوجد حمل حالي.', 'There is no current pregnancy.'));
    const form = await fieldsOf(c);
    Object.assign(active, {
      status: 'inactive',
      end_date: dayText(now()),
      childbirth: form.childbirth ?? null,
      miscarriage: form.miscarriage ? 1 : 0,
    });
    person.having_pregnancy = 'no';
    return answer(c, pregnancyRecord(active));
  });

  routes.put('/pregnancies/:id', async (c) => {
    const pregnancy = world.pregnancies.find((one) => String(one.id) === c.req.param('id'));
    if (!pregnancy) refuse(404, text('هذا الحمل غير موجود.', 'There is no such pregnancy.'));
    personOf(c, pregnancy.phr_id);
    pregnancy.baby_gender = String((await fieldsOf(c)).baby_gender);
    return answer(c, pregnancyRecord(pregnancy));
  });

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
    return answer(c, Object.assign(record, { taken_at: (await fieldsOf(c)).taken_at }));
  });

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

  routes.get('/development-stages/:id', (c) =>
    answer(c, developmentStages.find((stage) => String(stage.id) === c.req.param('id')) ?? {}),
  );

  routes.post('/phr-development-stages', async (c) => {
    const form = await fieldsOf(c);
    personOf(c, form.phr_id);
    const record = { id: newId(world), ...form };
    world.reachedStages.push(record);
    return answer(c, record);
  });

  routes.delete('/phr-development-stages/:id', (c) => {
    const record = reached(c).find((one) => String(one.id) === c.req.param('id'));
    if (!record) refuse(404, text('هذه المهارة غير مسجلة.', 'This milestone is not recorded.'));
    world.reachedStages = world.reachedStages.filter((one) => one !== record);
    return deleted(c);
  });

  return routes;
}
