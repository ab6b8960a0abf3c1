import { screen } from '@testing-library/react-native';

import type { Member } from '#/core/records/member';
import * as language from '#/platform/language';
import { openScreens, pass, signIn, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { cardPlan, packageOf, planOf, subscribedTo } from '#/testing/plans';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVSubscriptionSimpleActions } from './QVSubscriptionSimpleActions';

const PLANS = 'GET subscriptions/plans';
const RENEW = 'PUT subscriptions/renew';

const present = cardPlan(1, { price_local: 10.5, packages: [packageOf(2, 'Family')] });
const larger = (id: number, count: number, fields = {}) =>
  cardPlan(id, {
    number_of_consultations: count,
    packages: [packageOf(7), packageOf(id + 20, `Plus ${id}`), packageOf(15)],
    ...fields,
  });

async function showFor(member: Member) {
  await signIn(member);
  await show(<QVSubscriptionSimpleActions />);
}

test.each<[string, Member, string[]]>([
  ['no plan', {}, ['Subscribe Now', 'Subscribe Now']],
  ['expired', subscribedTo(present, 2), ['Subscription has expired!', 'Renewal Subscription']],
  [
    'suspended card',
    subscribedTo(present, 4),
    ['Sorry, your subscription has been suspended', 'Try to pay', 'Update payment information'],
  ],
  [
    'suspended otherwise',
    subscribedTo(planOf(2, 9), 4),
    ['Sorry, your subscription has been suspended', 'Renewal Subscription'],
  ],
  ['unpaid', subscribedTo(present, 5), ['Your subscription is not paid', 'Renewal Subscription']],
  ['active', subscribedTo(present, 1), []],
  ['cancelled', subscribedTo(present, 3), []],
  ['at the limit without a card', subscribedTo(planOf(2, 9), 6), []],
])('%s', async (_, member, shown) => {
  await showFor(member);
  const titles = screen.queryAllByRole('header').map(({ props }) => props.children);
  const buttons = screen.queryAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect([...titles, ...buttons]).toEqual(shown);
});

test('a retry is sent once, and restarts the app only when the card has paid', async () => {
  const restart = jest.spyOn(language, 'restartApp').mockImplementation();
  network.answer('GET members/current-info', { member_id: 7, ...subscribedTo(present, 4) });
  network.answer(RENEW, after(2000, status(422, { message: 'No funds' })), { message: 'Renewed' });
  await showFor(subscribedTo(present, 4));
  await press('Try to pay');
  await press('Try to pay');
  await pass(2000);
  expect([alertText(), network.sent(RENEW).length, restart.mock.calls.length]).toEqual(['No funds', 1, 0]);

  await press('OK');
  await pass(1000);
  await press('Try to pay');
  expect(restart).toHaveBeenCalledTimes(1);
});

describe('at the limit', () => {
  async function renew(plans: object[]) {
    network.answer(PLANS, plans);
    await showFor(subscribedTo(present, 6));
    await press('Renewal Subscription');
    await pass(250);
  }

  test('the first of the largest plans of the same duration is recommended', async () => {
    await renew([
      present,
      larger(2, 5),
      larger(3, 9, { price_local: 20, discounted_price: 16 }),
      larger(4, 9),
      larger(5, 99, { number_of_days: 365 }),
    ]);
    screen.getByText('10.5 JOD');
    screen.getByText('16 JOD');
    screen.getByText(/\| The number of consultations is only 3$/);
    screen.getByText('9 Medical Consultations');
    expect(network.sent(PLANS)).toHaveLength(1);
    await press('Upgrade to Plus 3');
    expect(openScreens()).toEqual([{ name: 'QVSubscriptionOverview', params: { redirectPlanID: 3 } }]);
    expect(QVActionSheet.isShowing()).toBe(false);
  });

  test('without a larger plan the same one is renewed, by card', async () => {
    await renew([present, larger(2, 3)]);
    expect(openScreens()).toMatchObject([
      {
        name: 'QVNewCreditCard',
        params: { upgradeSubscription: 1, item: { minimum: { key: 'credit_card_checkout_1' } } },
      },
    ]);
    expect(tracked('Early Renew Clicked')).toMatchObject([{ source: 'profile' }]);
  });

  test('a plan of which nothing is sold any more leads to all plans', async () => {
    await renew([]);
    expect(openScreens()).toEqual([{ name: 'QVSubscriptionOverview' }]);
  });

  test('a plan that is no longer sold leads to the larger one', async () => {
    await renew([larger(2, 5)]);
    expect(openScreens()).toEqual([{ name: 'QVSubscriptionOverview', params: { redirectPlanID: 2 } }]);
  });
});
