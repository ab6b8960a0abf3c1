/*
 * Checks how plans become payment rows: which card sub-methods a phone is offered, and in what
 * order the rows of several plans stand.
 */
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import '#/testing/app';
import { cardPlan, planOf } from '#/testing/plans';
import { extractPlansList } from './extractPlansList';

afterEach(() => jest.restoreAllMocks());

test.each([
  ['ios', false, [3, 1]],
  ['android', false, [2, 1]],
  ['android', true, [1]],
] as const)('%s, no Google services: %s, offers the sub-methods %j', (os, noGoogleServices, subMethods) => {
  // The list reads the device at each call, so the system is replaced before it and put back after
  // each test.
  jest.replaceProperty(device, 'os', os);
  Constants.noGoogleServices = noGoogleServices;
  expect(extractPlansList([cardPlan(1)]).map(({ key }) => key)).toEqual(
    subMethods.map((id) => `credit_card_checkout_${id}`),
  );
});

// Plans 2 and 3 share sort 2, so type 9 precedes 33, and plan 1 without a sort goes last. Operator
// 7 stays before 4, as answered, because the sort is stable.
test('a row for each operator, by sort, then payment type, then the answer; other methods are dropped', () => {
  const mobileOperators = [{ mobile_operator_id: 7 }, { mobile_operator_id: 4 }];
  const rows = extractPlansList([
    planOf(1, 16),
    planOf(2, 33, { sort: 2 }),
    planOf(3, 9, { sort: 2, mobileOperators }),
    planOf(4, 28, { sort: 1 }),
    planOf(5, 22, { sort: 0 }),
    ...[10, 12, 15].map((type) => planOf(6, type)),
  ]);
  expect(
    rows.map((row) => [row.qvo_subscription_plan_id, row.id, row.key, row.operator?.mobile_operator_id]),
  ).toEqual([
    [4, '28', undefined, undefined],
    [3, '9', 'mobile_number', 7],
    [3, '9', 'mobile_number', 4],
    [2, '33', 'cliq', undefined],
    [1, '16', 'paypal', undefined],
  ]);
});
