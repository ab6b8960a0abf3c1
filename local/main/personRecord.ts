/*
 * Turns a stored person into the full record that the app shows, with age, picture, pregnancy and
 * open questions worked out at the moment of the request. Nothing in the world is changed. As with
 * the member, callers cut the record down with `personExpansions`.
 */
import { daysSince, dayText, wholeYearsSince } from '../dates';
import { twUserOf } from '../programmes/records';
import type { Row } from '../query';
import { questionRecord } from '../questions/records';
import type { Person, Pregnancy } from '../types';
import type { World } from '../world';

/** Parts of a person's record that are sent only when `expand` names them. */
export const personExpansions = [
  'phrDrugs',
  'phrDiseases',
  'phrAllergies',
  'phrSurgeries',
  'phrLabs',
  'phrFamilyHistories',
  'phrPregnancy',
  'phrVaccinations',
  'profileCompletion',
  'activeQuestions',
  'phrAddress',
  'twUser',
];

const PREGNANCY_DAYS = 280;

/** How far a pregnancy has come. */
export function pregnancyAge(lastPeriod: string): Row {
  // A date in the future counts as day 0. On day 100 this gives 14 weeks and 2 days, and month 4,
  // from 100 / 30.5 rounded down plus one. From day 275 the sum would be 10, so months stop at 9.
  const days = Math.max(0, daysSince(lastPeriod));
  const weeks = Math.floor(days / 7);
  return {
    current_week: weeks,
    approximate_age_of_pregnancy: { weeks, months: Math.min(9, Math.floor(days / 30.5) + 1), days: days % 7 },
    expected_date_of_birth: dayText(Date.parse(lastPeriod) + PREGNANCY_DAYS * 86_400_000),
  };
}

/**
 * The picture's week is kept between 1 and 40: day 3 is week 0 but shows picture 1.
 */
export const pregnancyRecord = (pregnancy: Pregnancy): Row => ({
  ...pregnancy,
  ...pregnancyAge(pregnancy.date_of_last_period_first_day),
  baby_image: `/cdn/weeks/${Math.min(40, Math.max(1, Math.floor(daysSince(pregnancy.date_of_last_period_first_day) / 7)))}.svg`,
});

/** A person of the health record with every expansion. */
export function personRecord(world: World, person: Person): Row {
  const active = world.pregnancies.find((one) => one.phr_id === person.phr_id && one.status === 'active');
  // The two nulls stand before the person and give way to stored answers; what follows the person
  // replaces stored fields. A question without a `phr_id` goes to the member's own person, type 5.
  // `filter` makes a new array, so sorting newest first leaves `world.questions` in its order.
  return {
    having_allergy: null,
    having_disease: null,
    ...person,
    age: person.date_of_birth && wholeYearsSince(person.date_of_birth),
    imageLink: person.imageLink ?? `/cdn/avatars/qvo-${person.gender || 'male'}.svg`,
    enable_pregnancy: person.gender === 'female',
    phrPregnancy: active ? pregnancyRecord(active) : null,
    phrAddress: { address: person.address ?? '', city: { city_id: 1, name_ar: 'عمّان' } },
    profileCompletion: 60,
    activeQuestions: world.questions
      .filter(
        ({ member_id, phr_id }) =>
          member_id === person.member_id &&
          (phr_id ? phr_id === person.phr_id : person.phr_relation_type_id === 5),
      )
      .sort((one, other) => other.date_added.localeCompare(one.date_added))
      .map((question) => {
        // Only lists and details have the title under this name.
        const { title, ...own } = questionRecord(question);
        return own;
      }),
    twUser: twUserOf(world.programmes, person.phr_id),
  };
}
