import { screen } from '@testing-library/react-native';

import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { press, showScreen } from '#/testing/screen';
import { QVPaymentMethods } from './QVPaymentMethods';

test.each([
  ['paypal', { payment_type_id: 16 }, '7.2 JOD'],
  ['mobile_number', { payment_type_id: 9 }, '7.2 JOD'],
  ['mobile_number', { payment_type_id: 9, sms: { short_code: '80' } }, '9 JOD'],
  ['AyMakan', { payment_type_id: 24 }, '9 JOD'],
])('with a coupon, the tile of %s %j shows what it charges: %s', async (key, fields, price) => {
  await showScreen(QVPaymentMethods, { providers: [optionOf(key, { discounted_price: 7.2, ...fields })] });
  expect(screen.getByText(price)).toBeTruthy();
});

test.each([
  [0, []],
  [1, ['One-day free trial']],
  [2, ['Two-day free trial']],
  [5, ['5-day free trial']],
])('a trial of %i days is named on its tile', async (number_of_days, lines) => {
  await showScreen(QVPaymentMethods, { providers: [optionOf('paypal', { promotion: { number_of_days } })] });
  expect(screen.queryAllByText(/trial/i).map(({ props }) => props.children)).toEqual(lines);
});

test('of two operators the one that was pressed is explained, and then takes the payment', async () => {
  network.answer('POST subscriptions/prepare-payment', status(500));
  await signIn();
  network.answer('GET members/current-info', { member_id: 7 });
  const providers = ['Noor', 'Badr'].map((name, place) =>
    optionOf('mobile_number', {
      qvo_subscription_plan_id: 42 + place,
      name,
      description: `From your credit at ${name}`,
      operator: { mobile_operator_id: 3 + place, name },
    }),
  );
  await showScreen(QVPaymentMethods, { providers });
  for (const name of ['Badr', 'Continue']) await press(name);
  expect(network.sent('POST subscriptions/prepare-payment')).toEqual([
    { qvo_subscription_plan_id: 43, mobile_operator_id: 4 },
  ]);
});
