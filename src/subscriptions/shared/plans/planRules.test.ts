/*
 * Checks when a member counts as subscribed.
 */
import { isSubscribed } from './planRules';

/**
 * Lies above the states that `isSubscribed` knows, so access decides. For a known state access is
 * ignored: an expired plan fails even with it.
 */
const LATER_STATUS = 12;

test.each([
  ['an active plan', 1, false, true],
  ['a cancelled plan that is still paid for', 3, false, true],
  ['an expired plan', 2, true, false],
  ['a new kind of plan that opens the service', LATER_STATUS, true, true],
  ['a new kind of plan that does not', LATER_STATUS, false, false],
  ['no plan', undefined, true, false],
])('%s', (_, qvo_subscription_status_id, canAccessService, expected) => {
  expect(isSubscribed({ canAccessService, subscription: { qvo_subscription_status_id } })).toBe(expected);
});
