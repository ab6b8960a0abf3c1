import type { Context } from 'hono';
import { Hono } from 'hono';
import { now } from '../clock';

import { dayText } from '../dates';
import { answer, deleted, fieldsOf, listed, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { DrugReminder, LactationReminder } from '../types';
import { newId, type World } from '../world';

/** Alarms for medicines and for feeding. */
export function reminderRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const missing = () => refuse(404, text('هذا المنبه غير موجود.', 'There is no such reminder.'));

  const drugReminders = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.drugReminders.filter((one) => one.member_id === member_id);
  };
  const drugReminder = (c: Context, id: unknown): DrugReminder =>
    drugReminders(c).find((one) => String(one.qvo_drug_reminder_id) === String(id)) ?? missing();

  routes.get('/drug-reminders', (c) => listed(c, drugReminders(c)));
  routes.get('/drug-reminders/:id', (c) => answer(c, drugReminder(c, c.req.param('id'))));

  routes.post('/drug-reminders', async (c) => {
    const { member_id } = sessions.member(c);
    const { times, ...form } = await fieldsOf(c);
    const qvo_drug_reminder_id = newId(world);
    const reminder: DrugReminder = {
      ...form,
      qvo_drug_reminder_id,
      member_id,
      drug_commercial_id: null,
      drugCommercial: null,
      next_reminder: dayText(now()),
      drugReminderTimes: ((times as { time: string; quantity: string }[] | undefined) ?? []).map(
        ({ time, quantity }) => ({
          qvo_drug_reminder_time_id: newId(world),
          qvo_drug_reminder_id,
          time,
          quantity,
        }),
      ),
    };
    world.drugReminders.push(reminder);
    return answer(c, reminder);
  });

  routes.put('/drug-reminders/:id', async (c) => {
    const { id: _id, ...form } = await fieldsOf(c);
    return answer(c, Object.assign(drugReminder(c, c.req.param('id')), form));
  });

  routes.delete('/drug-reminders/:id', (c) => {
    const gone = drugReminder(c, c.req.param('id'));
    world.drugReminders = world.drugReminders.filter((one) => one !== gone);
    return deleted(c);
  });

  routes.post('/drug-reminders/create-time', async (c) => {
    const { qvo_drug_reminder_id, time, quantity } = await fieldsOf(c);
    const entry = { qvo_drug_reminder_time_id: newId(world), qvo_drug_reminder_id, time, quantity };
    drugReminder(c, qvo_drug_reminder_id).drugReminderTimes.push(entry);
    return answer(c, entry);
  });

  const timeOwner = (c: Context) => {
    const holds = (entry: { qvo_drug_reminder_time_id?: unknown }) =>
      String(entry.qvo_drug_reminder_time_id) === c.req.param('id');
    const reminder = drugReminders(c).find((one) => one.drugReminderTimes.some(holds)) ?? missing();
    return { reminder, holds };
  };

  routes.put('/drug-reminders/update-time/:id', async (c) => {
    const { reminder, holds } = timeOwner(c);
    const { time, quantity } = await fieldsOf(c);
    return answer(c, Object.assign(reminder.drugReminderTimes.find(holds) ?? {}, { time, quantity }));
  });

  routes.delete('/drug-reminders/delete-time/:id', (c) => {
    const { reminder, holds } = timeOwner(c);
    reminder.drugReminderTimes = reminder.drugReminderTimes.filter((entry) => !holds(entry));
    return deleted(c);
  });

  const alarms = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.lactationReminders.filter((one) => one.member_id === member_id);
  };
  const alarm = (c: Context): LactationReminder =>
    alarms(c).find((one) => String(one.id) === c.req.param('id')) ?? missing();

  routes.get('/lactation-reminders', (c) => {
    const phr = c.req.query('phr_id');
    return listed(
      c,
      alarms(c).filter((one) => !phr || String(one.phr_id) === phr),
    );
  });

  routes.post('/lactation-reminders', async (c) => {
    const { member_id } = sessions.member(c);
    const created = { ...(await fieldsOf(c)), id: newId(world), member_id };
    world.lactationReminders.push(created);
    return answer(c, created, 201);
  });

  routes.put('/lactation-reminders/:id', async (c) =>
    answer(c, Object.assign(alarm(c), { status: (await fieldsOf(c)).status })),
  );

  routes.delete('/lactation-reminders/:id', (c) => {
    const gone = alarm(c);
    world.lactationReminders = world.lactationReminders.filter((one) => one !== gone);
    return deleted(c);
  });

  return routes;
}
