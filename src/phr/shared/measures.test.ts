import dayjs from 'dayjs';

import type { PhrPerson } from '#/core/records/health';
import { readMember } from '#/core/session/readMember';
import { signIn, startWith } from '#/testing/app';
import { network } from '#/testing/network';
import { isWeightOld, measureProblem, measureText, noteWeight } from './measures';

const born = (years: number): PhrPerson => ({
  age: years,
  date_of_birth: dayjs().subtract(years, 'year').format('YYYY-MM-DD'),
});

test.each([
  [
    'height',
    {},
    ['45', '270', '١٧٠', ' 170 ', '164,5', '170cm', '170 س'],
    ['44', '271', '1.70', '1e2', 'abc', ''],
  ],
  [
    'weight',
    {},
    ['1.6', '200', '٦٢٫٥', '62,5', '102.5', '12.', '70kg', '26 كغ', '15 كيلو'],
    ['1.5', '200.5', '70 lb', '-70', '.', ''],
  ],
  // The server counts 0 years for whoever has no birth date.
  ['weight', { age: 0 }, ['68'], ['1']],
  ['weight', born(0), ['6.8', '3', '1.4', '3,19'], ['68', '0.3']],
  ['height', born(0), ['68', '44'], ['168', '6.8']],
  ['weight', born(8), ['25.5'], ['190']],
  ['weight', { age: '34' }, ['68'], ['6.8']],
] as const)('a %s of %j', (name, person, accepted, refused) => {
  expect(accepted.filter((text) => measureProblem(name, text, person))).toEqual([]);
  expect(refused.filter((text) => !measureProblem(name, text, person))).toEqual([]);
});

test('a stored measure is shown without empty decimals', () => {
  expect(['170.0', 62.5, '3.19', null, ''].map(measureText)).toEqual(['170', '62.5', '3.19', '', '']);
});

test.each([
  ['has another weight since yesterday', 1, 18, false],
  ['has the weight of yesterday', 1, 15, true],
  ['has another weight since last year', 365, 18, true],
])('a child who %s, by another phone: is it old?', async (_, days, weight, isOld) => {
  await signIn();
  const child = { phr_id: 3, phr_relation_type_id: 6, ...born(5) };
  const now = Date.now();
  jest.setSystemTime(dayjs(now).subtract(days, 'day').toDate());
  // The second time it is withheld from a doctor.
  for (const recorded of ['15.0', '']) {
    network.answer('GET members/current-info', { member_id: 7, phrs: [{ ...child, weight: recorded }] });
    await readMember();
  }
  jest.setSystemTime(now);
  expect(isWeightOld({ ...child, weight })).toBe(isOld);
});

test.each([
  [13, 12, true],
  [0, 12, false],
  [61, 60, true],
])('a mother’s weight of %i days ago is old, %i days after the birth: %s', async (daysAgo, since, isOld) => {
  const mother = { phr_id: 1, phr_relation_type_id: 5, gender: 'female', age: 30, weight: 84 };
  const dayBefore = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD');
  await signIn({ myPhr: mother });
  const lastPeriod = { date_of_last_period_first_day: dayBefore(280) };
  startWith({ lastPregnancy: { ...lastPeriod, end_date: dayBefore(since), childbirth: 'normal' } });
  noteWeight(1, { weight: 84, day: dayBefore(daysAgo) });
  expect(isWeightOld(mother)).toBe(isOld);
});
