import type { PhrPerson } from '#/core/records/health';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { noteWeight } from '#/phr/shared/measures';
import { preQuestionsOf } from './missingAnswers';

const answered = { having_disease: 'no', having_drug: 'yes', having_allergy: 'no' };
const unanswered = { having_disease: null, having_drug: null, having_allergy: undefined };
const father: PhrPerson = {
  phr_relation_type_id: 1,
  gender: 'male',
  age: 60,
  height: 170,
  weight: 80,
  smoker: 'no',
  ...answered,
};
const call = { medium: 'gsm' };
const bornAgo = (months: number) => today().subtract(months, 'month').format('YYYY-MM-DD');

test.each([
  ['a complete record', {}, {}, ''],
  ['a weight of 0', { weight: 0 }, {}, 'vitals'],
  ['a father whose height nobody knows', { height: null }, {}, ''],
  ['the member without a height', { phr_relation_type_id: 5, height: null }, {}, 'vitals'],
  ['smoking at 15', { age: 15, smoker: null }, {}, ''],
  ['smoking at 16', { age: '16', smoker: null }, {}, 'vitals'],
  ['a woman of 16', { gender: 'female', age: 16 }, {}, ''],
  ['a woman of 17', { gender: 'Female', age: 17 }, {}, 'pregnancy'],
  ['a woman of 45', { gender: 'female', age: 45, having_pregnancy: 'no' }, {}, 'pregnancy'],
  ['a woman of 46', { gender: 'female', age: 46 }, {}, ''],
  [
    'a pregnant girl of 16, weighed long ago',
    { gender: 'female', age: 16, having_pregnancy: 'yes' },
    {},
    'vitals pregnancy',
  ],
  ['no gender', { gender: '' }, {}, 'pregnancy'],
  ['a woman without a birth date', { gender: 'female', age: 0 }, {}, 'pregnancy'],
  ['a man without a birth date', { age: 0 }, {}, ''],
  ['a child weighed nobody knows when', { age: 9, date_of_birth: bornAgo(108) }, {}, 'vitals'],
  ['a man weighed nobody knows when', { age: 30, date_of_birth: bornAgo(360) }, {}, ''],
  ['a call at 12', { age: 12 }, call, ''],
  ['a call at 13', { age: 13 }, call, 'phone'],
  ['a call with a phone', { phone: '962791234567' }, call, 'phone'],
  ['a call for the member', { phr_relation_type_id: '5' }, call, ''],
  ['the member, never asked', { phr_relation_type_id: 5, ...unanswered }, {}, 'checklist'],
  [
    'somebody new',
    { gender: 'female', age: 30, height: null, weight: null },
    { ...call, newPhr: true },
    'vitals pregnancy phone checklist',
  ],
])('%s', (_, fields, request, expected) => {
  const person = { ...father, ...fields };
  expect(preQuestionsOf(person, request).join(' ')).toBe(expected);
});

test.each([
  ['a baby of 10 months', 10, 20, ''],
  ['a baby of 10 months', 10, 40, 'vitals'],
  ['a child of 10 years', 120, 300, ''],
  ['a child of 10 years', 120, 400, 'vitals'],
])('the weight of %s (%d) that was entered %d days ago', (_, months, days, expected) => {
  const child = {
    ...father,
    phr_id: 3,
    age: 1,
    date_of_birth: bornAgo(months),
    height: null,
    weight: '80.0',
  };
  jest.useFakeTimers({ now: today().subtract(days, 'day').toDate() });
  noteWeight(3, { weight: 80, day: isoDay() });
  jest.useRealTimers();
  expect(preQuestionsOf(child, {}).join(' ')).toBe(expected);
  expect(preQuestionsOf({ ...child, weight: 79 }, {})).toEqual(['vitals']);
});

test.each([
  [unanswered, ['disease', 'drug', 'allergy']],
  [{ ...unanswered, phr_relation_type_id: 5, having_disease: 'no' }, ['drug', 'allergy']],
  // Told on another occasion, which leaves the rest of the list open.
  [{ having_disease: null, phrDiseases: [{ term_id: 20699 }] }, ['disease']],
])('open lists are asked for: %j', (fields, expected) => {
  expect(preQuestionsOf({ ...father, ...fields }, {})).toEqual(expected);
});
