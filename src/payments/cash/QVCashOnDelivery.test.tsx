import { act, screen } from '@testing-library/react-native';

import type { Subscription } from '#/core/records/subscriptions';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { removeDraft } from '#/core/store/actions';
import { momentOf } from '#/core/utils/moments';
import { openBills } from '#/payments/shared/openBill';
import { say } from '#/platform/views/screenReader';
import { nextPayment } from '#/subscriptions/shared/nextPayment';
import { pass, signIn, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { planOf } from '#/testing/plans';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVCashOnDelivery } from './QVCashOnDelivery';

const PREPARE = 'POST subscriptions/prepare-payment';
const params = { plan: optionOf('AyMakan'), city: 'جدة', cityEn: 'Jeddah' };

async function order(given: Partial<typeof params>, priceNow = 9, comesAtOnce = true) {
  network.answer('GET subscriptions/plans', [optionOf('AyMakan', { price_local: priceNow })]);
  await signIn({ first_name: 'Amal', last_name: 'Zaidan' });
  const canAccessService = () => comesAtOnce && network.sent(PREPARE).length > 0;
  network.answer('GET members/current-info', () => ({ member_id: 7, canAccessService: canAccessService() }));
  await showScreen(QVCashOnDelivery, given);
  await fill('cashAddress', '12 Sea Road');
  await press('btn_orderForCash');
}

test('nothing is ordered without a city, and each press says so', async () => {
  await order({ plan: params.plan, city: 'جدة' });
  await pass(300);
  await press('btn_orderForCash');
  await pass(300);
  const refusal = 'Please fill in all the fields';
  expect(screen.getByText(refusal)).toBeTruthy();
  expect(jest.mocked(say).mock.calls.filter(([text]) => text === refusal)).toHaveLength(2);
  expect(network.requests).toEqual([]);
});

test('what is paid once says for how long it buys', async () => {
  await order({ plan: optionOf('AyMakan', { type: 'once', number_of_days: 90 }) });
  expect(screen.getByText('3 Months')).toBeTruthy();
});

test('nothing is ordered at a price that has changed, unless the member agrees', async () => {
  await order(params, 12);
  expect(alertText()).toMatch(/It is now .12 JOD/);
  await press('Close');
  expect(network.sent(PREPARE)).toEqual([]);
});

test('whoever agrees to another price hears that one, and the courier collects it', async () => {
  network.answer('PUT members/7', { member_id: 7 });
  network.answer(PREPARE, {});
  await order(params, 12, false);
  await press('Continue');
  await pass(1000);
  expect(alertText()).toMatch(/12 JOD/);
  expect(openBills()).toMatchObject([{ plan: { price_local: 12, key: 'AyMakan' } }]);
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

test.each([
  ['an order', {}],
  ['one whose answer was lost, and whose plan came later', offline],
])(
  'after %s the plan tells for two days what is owed to the courier, whatever its own end',
  async (_, answer) => {
    network.answer('PUT members/7', { member_id: 7 });
    network.answer(PREPARE, answer);
    await order(params, 9, answer !== offline);
    const plan = {
      qvo_subscription_plan_id: 42,
      subscriptionPlan: planOf(42, 24, { type: 'once', number_of_days: 90 }),
    };
    const start_date = momentOf(Date.now());
    const says = () => nextPayment({ ...plan, start_date } as Subscription);
    expect(says()).toMatch(/unless the courier is paid .9 JOD/);
    // On another phone too.
    store.dispatch(removeDraft('openBill/42'));
    expect(says()).toMatch(/courier/);
    jest.setSystemTime(Date.now() + 3 * 86_400_000);
    expect(says()).not.toMatch(/courier/);
  },
);

test('an order whose answer is lost has arrived once the plan shows', async () => {
  network.answer('PUT members/7', { member_id: 7 });
  network.answer(PREPARE, offline);
  await order(params);
  expect(network.sent(PREPARE)).toHaveLength(1);
  await press('Continue');
  expect(Constants.navigator?.getCurrentRoute()?.name).toBe('QVCompleteSubscriptionPopUp');
});

test('an order whose answer was lost is neither sent nor asked about again, once its plan has come', async () => {
  network.answer('PUT members/7', { member_id: 7 });
  network.answer(PREPARE, offline);
  await order(params, 9, false);
  await press('OK');
  const subscription = { qvo_subscription_plan_id: 42 };
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true, subscription });
  await act(() => readMember());
  await press('btn_orderForCash');
  expect([alertText(), network.sent(PREPARE).length]).toEqual([undefined, 1]);
  expect(Constants.navigator?.getCurrentRoute()?.name).toBe('QVCompleteSubscriptionPopUp');
});
