/*
 * Keeps a member's alarms for medicines and for feeding. Drug reminders hold their doses as a
 * nested list, and the day of the next dose is worked out for each reply instead of being stored.
 * Lookups start from the lists filtered by the session's member, so a reminder of someone else
 * counts as missing. Form values pass through the check functions before a stored object is
 * touched.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';
import { membersToday } from '../data/reminders';
import { DAY, dayText } from '../dates';
import { findOwnPerson } from '../owned';
import type { Row } from '../query';
import { answer, deleted, expanded, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { DrugReminder, LactationReminder } from '../types';
import { newId, type World } from '../world';

/**
 * Hours run from 00 to 23 with two digits, and the seconds must be 00: '08:30:00' passes, while
 * '8:30:00', '24:00:00' and '08:30:15' do not.
 */
const TIME = /^([01]\d|2[0-3]):[0-5]\d:00$/;
/**
 * Quantities are compared as text, so the number 0.5 and the string '0.5' both pass, but '1.0'
 * does not.
 */
const QUANTITIES = ['0.25', '0.5', '1', '1.5', '2', '2.5', '3'];
/**
 * The keys are also the list of frequencies that drugOf accepts. Months are not followed by the
 * calendar: 'monthly' means 30 days and 'twice a month' 15.
 */
const daysBetween: Record<string, number> = {
  daily: 1,
  'every other day': 2,
  weekly: 7,
  'twice a month': 15,
  monthly: 30,
};

/** The first day from today on on which the doses fall. None once the reminder has ended. */
function nextDay({ start_date, end_date, frequency }: DrugReminder): string | null {
  const step = (daysBetween[String(frequency)] ?? 1) * DAY;
  const start = Date.parse(start_date);
  // Rounds the time since the start up to whole steps. A weekly reminder started on 1 March and
  // read on 10 March is 9 days old; 9 / 7 rounds up to 2 steps, which gives 15 March. If today is
  // itself a dose day, the division is exact and today is returned.
  const day = dayText(start + Math.ceil((Date.parse(membersToday()) - start) / step) * step);
  // Days are compared as text, which agrees with the calendar as long as both are written year
  // first with padded numbers. A dose on the end date itself still counts.
  return end_date && day > String(end_date) ? null : day;
}

/**
 * The next day is added to a copy, so the stored reminder never carries a value that goes stale.
 */
const shown = (c: Context, reminder: DrugReminder) =>
  expanded(c, { ...reminder, next_reminder: nextDay(reminder) }, ['drugCommercial', 'drugReminderTimes']);

/** Nothing says that the doses come with a single one. */
const withoutDoses = (c: Context, reminder: DrugReminder) => {
  const { drugReminderTimes, ...one } = shown(c, reminder);
  return one;
};

/**
 * Checks run in this order and the first failure refuses the request, so one problem is reported
 * at a time. An absent end_date becomes null, which means that an update without it makes the
 * reminder open-ended.
 */
function drugOf({ name, drug_commercial_id, frequency, end_date = null }: Row) {
  if (drug_commercial_id !== undefined)
    refuseFields({ drug_commercial_id: text('هذا الحقل غير معروف.', 'This field is not known.') });
  if (!String(name ?? '').trim())
    refuseFields({ name: text('اسم الدواء مطلوب.', 'The name of the medicine is missing.') });
  if (!daysBetween[String(frequency)])
    refuseFields({ frequency: text('يرجى الاختيار من القائمة.', 'Choose from the list.') });
  // Null skips the date check because it stands for no end.
  if (end_date !== null && Number.isNaN(Date.parse(String(end_date)))) {
    refuseFields({ end_date: text('التاريخ غير صحيح.', 'This date is not valid.') });
  }
  return { name, frequency, end_date };
}

function timeOf({ time }: Row) {
  return TIME.test(String(time))
    ? time
    : refuseFields({ time: text('الوقت غير صحيح.', 'This time is not valid.') });
}

/**
 * The quantity is checked before the time. Just these two fields are returned, so other keys of a
 * dose are dropped.
 */
function doseOf(form: Row) {
  if (!QUANTITIES.includes(String(form.quantity)))
    refuseFields({ quantity: text('الكمية غير صحيحة.', 'This quantity is not valid.') });
  return { time: timeOf(form), quantity: form.quantity };
}

/** Alarms for medicines and for feeding. */
export function reminderRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const missing = () => refuse(404, text('هذا المنبه غير موجود.', 'There is no such reminder.'));

  // Both ids come from the session and the stored person instead of the form, ready to be spread
  // into a record.
  function personOf(c: Context, id: unknown) {
    const { member_id } = sessions.member(c);
    const person = findOwnPerson(world, { member_id }, id);
    if (!person)
      refuseFields({ phr_id: text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.') });
    return { member_id, phr_id: person.phr_id };
  }

  // The starting point for finding, changing and deleting drug reminders; skipping it would open
  // the reminders of other members.
  const drugReminders = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.drugReminders.filter((one) => one.member_id === member_id);
  };
  const drugReminder = (c: Context, id: unknown): DrugReminder =>
    drugReminders(c).find((one) => String(one.qvo_drug_reminder_id) === String(id)) ?? missing();

  routes.get('/drug-reminders', (c) =>
    listed(
      c,
      drugReminders(c).map((one) => shown(c, one)),
    ),
  );
  routes.get('/drug-reminders/:id', (c) => answer(c, withoutDoses(c, drugReminder(c, c.req.param('id')))));

  routes.post('/drug-reminders', async (c) => {
    const form = await fieldsOf(c);
    // Anything but an array counts as having no doses and is refused below.
    const times: Row[] = Array.isArray(form.times) ? form.times : [];
    if (times.length === 0)
      refuseFields({ times: text('يرجى إضافة جرعة واحدة على الأقل.', 'Add at least one dose.') });
    // Taken ahead of the object because each dose repeats the reminder's id.
    const qvo_drug_reminder_id = newId(world);
    // The person, the drug and the doses are checked while this object is built. A refusal in any
    // of them therefore happens before the push and leaves no half-made reminder.
    const reminder: DrugReminder = {
      ...personOf(c, form.phr_id),
      ...drugOf(form),
      drugCommercial: null,
      qvo_drug_reminder_id,
      start_date: membersToday(),
      drugReminderTimes: times.map((dose) => ({
        qvo_drug_reminder_time_id: newId(world),
        qvo_drug_reminder_id,
        ...doseOf(dose),
      })),
    };
    world.drugReminders.push(reminder);
    return answer(c, withoutDoses(c, reminder));
  });

  routes.put('/drug-reminders/:id', async (c) => {
    const form = await fieldsOf(c);
    const reminder = drugReminder(c, c.req.param('id'));
    // The arguments are evaluated before Object.assign copies anything, so a refused form leaves
    // the reminder unchanged. Without a phr_id the reminder stays with its person.
    Object.assign(reminder, drugOf(form), personOf(c, form.phr_id ?? reminder.phr_id));
    return answer(c, withoutDoses(c, reminder));
  });

  routes.delete('/drug-reminders/:id', (c) => {
    const gone = drugReminder(c, c.req.param('id'));
    world.drugReminders = world.drugReminders.filter((one) => one !== gone);
    return deleted(c);
  });

  routes.post('/drug-reminders/create-time', async (c) => {
    // The reminder's id is split off because it is needed for the lookup, while the rest of the
    // form describes the dose.
    const { qvo_drug_reminder_id, ...form } = await fieldsOf(c);
    const entry = { qvo_drug_reminder_time_id: newId(world), qvo_drug_reminder_id, ...doseOf(form) };
    drugReminder(c, qvo_drug_reminder_id).drugReminderTimes.push(entry);
    return answer(c, entry);
  });

  // The path holds the id of a dose, not of a reminder, so the owner is found by searching the
  // doses. The test is handed back too, letting callers pick out the same dose again.
  const timeOwner = (c: Context) => {
    const holds = (entry: { qvo_drug_reminder_time_id?: unknown }) =>
      String(entry.qvo_drug_reminder_time_id) === c.req.param('id');
    const reminder = drugReminders(c).find((one) => one.drugReminderTimes.some(holds)) ?? missing();
    return { reminder, holds };
  };

  routes.put('/drug-reminders/update-time/:id', async (c) => {
    const { reminder, holds } = timeOwner(c);
    const dose = doseOf(await fieldsOf(c));
    return answer(c, Object.assign(reminder.drugReminderTimes.find(holds) ?? {}, dose));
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
    // Without phr_id the alarms of all the member's persons are listed.
    const phr = c.req.query('phr_id');
    return listed(
      c,
      alarms(c).filter((one) => !phr || String(one.phr_id) === phr),
    );
  });

  routes.post('/lactation-reminders', async (c) => {
    const form = await fieldsOf(c);
    if (!['breast feeding', 'bottle feeding'].includes(String(form.kind_of_milk))) {
      refuseFields({ kind_of_milk: text('يرجى اختيار نوع الرضاعة.', 'Choose the kind of feeding.') });
    }
    // The order of the spreads matters: the checked person and time and the new id come after the
    // form and replace fields of the same name in it.
    const created = { ...form, ...personOf(c, form.phr_id), time: timeOf(form), id: newId(world) };
    world.lactationReminders.push(created);
    return answer(c, created, 201);
  });

  // The alarm is looked up before the body is read, and status is the one field that changes.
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
