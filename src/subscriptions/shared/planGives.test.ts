import '#/testing/app';
import { planOf } from '#/testing/plans';
import { planLeft } from './planGives';

test.each([
  [8, 7, '1 of 8 left'],
  [8, 9, '0 of 8 left'],
  [8, undefined, ''],
  [undefined, 0, 'As many as you need'],
])('of %s consultations %s are used: "%s"', (limit, number_of_consultations, left) => {
  const subscriptionPlan = planOf(1, 11, { number_of_consultations: limit });
  expect(planLeft({ subscriptionPlan, number_of_consultations })).toBe(left);
});
