import '#/testing/app';
import { planOf } from '#/testing/plans';
import { planGives, planLeft } from './planGives';

test.each([
  [{ number_of_consultations: 8 }, 7, '8 Medical Consultations', '1 of 8 left'],
  [{ number_of_consultations: 8 }, 9, '8 Medical Consultations', '0 of 8 left'],
  [{ number_of_consultations: 8 }, undefined, '8 Medical Consultations', ''],
  [
    { number_of_consultations: undefined },
    0,
    'As many medical consultations as you need',
    'As many as you need',
  ],
  [
    { number_of_consultations: 1, conferenceTypes: [{ name: 'gsm' }] },
    0,
    '1 Medical Consultation, by call only',
    '1 of 1 left',
  ],
  [
    { number_of_consultations: 3, conferenceTypes: [{ name: 'Chat' }] },
    1,
    '3 Medical Consultations, by chat only',
    '2 of 3 left',
  ],
])('a plan with %j, of which %s are used', (fields, number_of_consultations, gives, left) => {
  const subscriptionPlan = planOf(1, 11, fields);
  expect(planGives(subscriptionPlan)).toBe(gives);
  expect(planLeft({ subscriptionPlan, number_of_consultations })).toBe(left);
});
