import type { PhrPerson } from '#/core/records/health';
import { today } from '#/core/time/days';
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
  ['smoking at 15', { age: 15, smoker: null }, {}, ''],
  ['smoking at 16', { age: '16', smoker: null }, {}, 'vitals'],
  ['a woman of 16', { gender: 'female', age: 16 }, {}, ''],
  ['a woman of 17', { gender: 'Female', age: 17 }, {}, 'pregnancy'],
  ['a woman of 45', { gender: 'female', age: 45, having_pregnancy: 'no' }, {}, 'pregnancy'],
  ['a woman of 46', { gender: 'female', age: 46 }, {}, ''],
  ['a pregnant girl of 16', { gender: 'female', age: 16, having_pregnancy: 'yes' }, {}, 'pregnancy'],
  ['no gender', { gender: '' }, {}, 'pregnancy'],
  ['a woman without a birth date', { gender: 'female', age: 0 }, {}, 'pregnancy'],
  ['a man without a birth date', { age: 0 }, {}, ''],
  ['a baby with a weight', { age: 0, date_of_birth: bornAgo(23) }, {}, 'vitals'],
  ['a child of two', { age: 2, date_of_birth: bornAgo(24) }, {}, ''],
  ['a call at 12', { age: 12 }, call, ''],
  ['a call at 13', { age: 13 }, call, 'phone'],
  ['a call with a phone', { phone: '962791234567' }, call, ''],
  ['a call for the member', { phr_relation_type_id: '5' }, call, ''],
  ['the member, never asked', { phr_relation_type_id: 5, ...unanswered }, {}, 'checklist'],
  [
    'somebody new',
    { gender: 'female', age: 30, height: null },
    { ...call, newPhr: true },
    'vitals pregnancy phone checklist',
  ],
])('%s', (_, fields, request, expected) => {
  const person = { ...father, ...fields };
  expect(preQuestionsOf(person, request).join(' ')).toBe(expected);
});

test.each([
  [{ ...unanswered }, []],
  [{ ...unanswered, weight: null }, ['vitals', 'disease', 'drug', 'allergy']],
  [
    { ...unanswered, weight: null, phr_relation_type_id: 5, having_disease: 'no' },
    ['vitals', 'drug', 'allergy'],
  ],
])('open lists are asked for only beside something else: %j', (fields, expected) => {
  expect(preQuestionsOf({ ...father, ...fields }, {})).toEqual(expected);
});
