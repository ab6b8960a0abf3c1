/*
 * Drives the cash on delivery screen from a filled form to the requests it sends and the screen it
 * ends on, with the network faked. `order` signs in, opens the screen, types the address and
 * presses the button, so answers that a test needs for saving or ordering must be set before it is
 * called.
 */
import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVCashOnDelivery } from './QVCashOnDelivery';

const PREPARE = 'POST subscriptions/prepare-payment';
const params = { plan: optionOf('AyMakan'), city: 'جدة', cityEn: 'Jeddah' };

/**
 * A price of 9 raises no question about the price, while 12 does.
 */
async function order(given: Partial<typeof params>, priceNow = 9) {
  network.answer('GET subscriptions/plans', [optionOf('AyMakan', { price_local: priceNow })]);
  await signIn({ first_name: 'Amal', last_name: 'Zaidan' });
  const canAccessService = () => network.sent(PREPARE).length > 0;
  // Worked out anew at each request: the member has no access until an order has been sent, and
  // has it from then on. That is how a lost answer can still turn out to be an order that arrived.
  network.answer('GET members/current-info', () => ({ member_id: 7, canAccessService: canAccessService() }));
  await showScreen(QVCashOnDelivery, given);
  await fill('cashAddress', '12 Sea Road');
  await press('btn_we_accept_subscribe_now');
}

test('nothing is ordered without a city', async () => {
  // The Arabic name alone is not enough, since the form also wants `cityEn`; not even the price is
  // asked for.
  await order({ plan: params.plan, city: 'جدة' });
  expect(screen.getByText('Please fill in all the fields')).toBeTruthy();
  expect(network.requests).toEqual([]);
});

test('nothing is ordered at a price that has changed, unless the member agrees', async () => {
  await order(params, 12);
  expect(alertText()).toMatch(/It is now 12 JOD/);
  await press('Close');
  expect(network.sent(PREPARE)).toEqual([]);
});

test('nothing is ordered when the member could not be saved', async () => {
  network.answer('PUT members/7', status(422, [{ message: 'No such city' }]));
  await order(params);
  expect(alertText()).toBe('No such city');
  expect(network.sent(PREPARE)).toEqual([]);
});

test.each([
  [false, 'QVCompleteSubscriptionPopUp'],
  [true, 'HomePage'],
])('an order carries no coupon, and as a duplicate (%s) leads to %s', async (is_duplicate_request, next) => {
  // A coupon is in force, so a body without one shows that it was left out on purpose.
  Constants.couponCode = 'HEALTH20';
  network.answer('PUT members/7', { member_id: 7 });
  network.answer(PREPARE, { is_duplicate_request });
  await order(params);
  expect(network.sent(PREPARE)).toEqual([
    { qvo_subscription_plan_id: 42, city: 'جدة', address: '12 Sea Road' },
  ]);
  await press('Continue');
  expect(Constants.navigator?.getCurrentRoute()?.name).toBe(next);
});

test('an order whose answer is lost has arrived once the plan shows', async () => {
  network.answer('PUT members/7', { member_id: 7 });
  network.answer(PREPARE, offline);
  await order(params);
  expect(network.sent(PREPARE)).toHaveLength(1);
  await press('Continue');
  expect(Constants.navigator?.getCurrentRoute()?.name).toBe('QVCompleteSubscriptionPopUp');
});
