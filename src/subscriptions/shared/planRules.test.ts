import { planOf } from '#/testing/plans';
import { isSubscribed } from './planRules';

const LATER_STATUS = 12;

test.each<[string, number | undefined, boolean, boolean, number?]>([
  ['an active plan', 1, false, true],
  ['a cancelled plan that is still paid for', 3, false, true],
  ['a cancelled plan with nothing left', 3, false, false, 3],
  ['one whose last consultation is still under way', 3, true, true, 3],
  ['an expired plan', 2, true, false],
  ['a plan with a warning that opens the service', 8, true, true],
  ['a new kind of plan that opens the service', LATER_STATUS, true, true],
  ['a new kind of plan that does not', LATER_STATUS, false, false],
  ['no plan', undefined, true, false],
])('%s', (_, qvo_subscription_status_id, canAccessService, expected, number_of_consultations = 2) => {
  const subscriptionPlan = planOf(1, 11);
  const subscription = { qvo_subscription_status_id, number_of_consultations, subscriptionPlan };
  expect(isSubscribed({ canAccessService, subscription })).toBe(expected);
});
