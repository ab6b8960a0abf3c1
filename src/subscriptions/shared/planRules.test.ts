import { planOf } from '#/testing/plans';
import { isSubscribed } from './planRules';

const LATER_STATUS = 12;

test.each<[string, number | undefined, boolean | undefined, boolean]>([
  ['an active plan', 1, true, true],
  ['one whose bill was never paid', 1, false, false],
  ['one of which the sign-in says no more', 1, undefined, true],
  ['a cancelled plan that is still paid for', 3, true, true],
  ['a cancelled plan that is over', 3, false, false],
  ['an expired plan', 2, true, false],
  ['a plan with a warning that opens the service', 8, true, true],
  ['a new kind of plan that opens the service', LATER_STATUS, true, true],
  ['one that is pending, of which the sign-in says no more', 7, undefined, false],
  ['a new kind of plan that does not', LATER_STATUS, false, false],
  ['no plan', undefined, true, false],
])('%s', (_, qvo_subscription_status_id, canAccessService, expected) => {
  const subscription = { qvo_subscription_status_id, subscriptionPlan: planOf(1, 11) };
  expect(isSubscribed({ canAccessService, subscription })).toBe(expected);
});
