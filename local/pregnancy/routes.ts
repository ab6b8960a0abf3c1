/*
 * Keeps the pregnancies of a member's persons and answers for the content around them: weeks,
 * sounds, and searches that name a week. Handlers look up the person through `personOf`, which
 * limits them to the member's own record, and check the input before they change `world`. The
 * refusing helpers do not return, so code after a failed check is not reached. Starting and ending
 * a pregnancy also update the person's `having_pregnancy`, which must stay in step with the active
 * record.
 */
import { type Context, Hono } from 'hono';

import { now } from '../clock';
import { commercialDrugs } from '../data/drugs';
import { terms } from '../data/terms';
import { daysSince, dayText } from '../dates';
import { personRecord, pregnancyAge, pregnancyRecord } from '../main/personRecord';
import { findOwnPerson } from '../owned';
import { asText } from '../query';
import { answer, expanded, fieldsOf, listed, paged, queryOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { whiteNoises } from './sounds';
import { pregnancyWeeks } from './weeks';

const LONGEST_PREGNANCY_DAYS = 44 * 7;
const PREGNANCY_TOPIC = 17;

/** The conditions that matter most in each third of a pregnancy. */
const termsOfTrimester = [
  ['Morning sickness', 'Ectopic pregnancy', 'Urinary infection in pregnancy', 'Anaemia'],
  ['Gestational diabetes', 'Anaemia', 'Placenta praevia', 'Pre-eclampsia'],
  ['Pre-eclampsia', 'Preterm labour', 'Cholestasis of pregnancy', 'Gestational diabetes'],
];

/**
 * The fixed form matters beyond validation: days written this way sort as plain text, which the
 * end date check relies on. `Date.parse` rejects what the pattern lets through, such as month 13.
 */
const isDay = (day: string) => /^\d{4}-\d\d-\d\d$/.test(day) && !Number.isNaN(Date.parse(day));

/**
 * Takes the first ten characters, so a full timestamp works too. A day 308 days back (44 weeks)
 * still passes and 309 is refused; tomorrow passes and the day after is refused.
 */
function lastPeriodOf(given: unknown): string {
  const day = String(given ?? '').slice(0, 10);
  const wrong = (arabic: string, english: string) =>
    refuseFields({ date_of_last_period_first_day: text(arabic, english) });
  if (!isDay(day)) wrong('التاريخ مطلوب.', 'The date is missing.');
  // The phone's day may be ahead of the server's.
  if (daysSince(day) < -1) wrong('هذا التاريخ لم يأتِ بعد.', 'This date has not come yet.');
  if (daysSince(day) > LONGEST_PREGNANCY_DAYS) {
    wrong('مضى على هذا التاريخ أكثر من مدة الحمل.', 'This date is longer ago than a pregnancy lasts.');
  }
  return day;
}

/** The week that a search like "الشهر السادس الاسبوع 24" asks about. */
const weekAsked = (c: Context) => Number(/الاسبوع (\d+)$/.exec(asText(queryOf(c).q))?.[1]);

/** A pregnancy from its first week to its end, and the sounds for the baby. */
export function pregnancyRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const personOf = (c: Context, id: unknown) => {
    const person = findOwnPerson(world, sessions.member(c), id);
    return person ?? refuse(404, text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.'));
  };
  // Finding the first match is enough because the POST route changes an active pregnancy instead
  // of adding a second one.
  const activeOf = (phrId: number) =>
    world.pregnancies.find((one) => one.phr_id === phrId && one.status === 'active');

  routes.get('/pregnancies', (c) => {
    const person = personOf(c, queryOf(c).phr_id);
    return paged(c, world.pregnancies.filter((one) => one.phr_id === person.phr_id).map(pregnancyRecord));
  });

  routes.get('/pregnancies/calculate-pregnancy-age', (c) => {
    const age = pregnancyAge(lastPeriodOf(queryOf(c).date_of_last_period_first_day));
    // The path leads to the `weeks` drawing of `local/pictures.ts`, which reads the number from
    // the name.
    return answer(c, { ...age, size_image: `/cdn/weeks/${age.current_week}.svg` });
  });

  routes.post('/pregnancies', async (c) => {
    const form = await fieldsOf(c);
    const person = personOf(c, form.phr_id);
    const day = lastPeriodOf(form.date_of_last_period_first_day);
    if (person.gender === 'male') {
      refuseFields({
        phr_id: text('لا يمكن تسجيل حمل لهذا الشخص.', 'A pregnancy cannot be recorded for this person.'),
      });
    }
    const active = activeOf(person.phr_id);
    // Posting again during a pregnancy corrects its first day and keeps its id and the baby's
    // gender.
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
    const active = activeOf(person.phr_id);
    if (!active) refuse(404, text('لا يوجد حمل حالي.', 'There is no current pregnancy.'));
    const form = await fieldsOf(c);
    // Without a date in the form, the pregnancy ends today. The first day itself is accepted as an
    // end date, an earlier one is not.
    const end_date = String(form.end_date ?? dayText(now()));
    if (!isDay(end_date) || end_date < active.date_of_last_period_first_day) {
      refuseFields({ end_date: text('تاريخ انتهاء الحمل غير صحيح.', 'The end date is not valid.') });
    }
    // The record stays in the list as inactive, so it still shows in the history, while `activeOf`
    // no longer finds it and a new pregnancy can start.
    Object.assign(active, {
      status: 'inactive',
      end_date,
      childbirth: form.childbirth ?? null,
      miscarriage: form.miscarriage ? 1 : 0,
    });
    person.having_pregnancy = 'no';
    return answer(c, pregnancyRecord(active));
  });

  routes.put('/pregnancies/:id', async (c) => {
    const pregnancy = world.pregnancies.find((one) => String(one.id) === c.req.param('id'));
    if (!pregnancy) refuse(404, text('هذا الحمل غير موجود.', 'There is no such pregnancy.'));
    // Called for its check alone: a pregnancy of someone outside the member's record is refused
    // before anything is changed.
    personOf(c, pregnancy.phr_id);
    const { baby_gender } = await fieldsOf(c);
    if (baby_gender !== 'male' && baby_gender !== 'female') {
      refuseFields({ baby_gender: text('جنس الجنين غير صحيح.', "The baby's gender is not valid.") });
    }
    pregnancy.baby_gender = baby_gender;
    return answer(c, pregnancyRecord(pregnancy));
  });

  routes.get('/pregnancy-weeks', (c) =>
    listed(
      c,
      pregnancyWeeks.map((week) => expanded(c, week, ['pregnancyWeekTags'])),
    ),
  );

  routes.get('/white-noises', (c) =>
    listed(
      c,
      whiteNoises.map((track) => expanded(c, track, ['audioMedia', 'imageMedia'])),
    ),
  );

  // Every other search goes on to the encyclopedia.
  routes.get('/terms/search', async (c, next) => {
    const week = weekAsked(c);
    // A search that names no week gives NaN, which is falsy like week 0, so both go on to the next
    // handler.
    if (!week) return next();
    // Weeks up to 13 take the first list, 14 to 27 the second and later ones the third, so week 24
    // starts with gestational diabetes. The results keep the order of the names, and a name
    // without a term adds nothing.
    const names = termsOfTrimester[week < 14 ? 0 : week < 28 ? 1 : 2] ?? [];
    return paged(
      c,
      names.flatMap((name) => terms.filter(({ name_en }) => name_en === name)),
    );
  });

  routes.get('/drug-commercials/search', async (c, next) => {
    // The week's number does not matter here: any week gets the same drugs.
    if (!weekAsked(c)) return next();
    return paged(
      c,
      commercialDrugs.filter(({ sub_category_id }) => sub_category_id === PREGNANCY_TOPIC),
    );
  });

  return routes;
}
