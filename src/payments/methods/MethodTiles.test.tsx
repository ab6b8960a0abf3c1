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

test('a tile says what its plan holds, and what is charged after the trial', async () => {
  const plan = {
    number_of_consultations: 1,
    conferenceTypes: [{ name: 'GSM' }],
    promotion: { number_of_days: 3 },
  };
  await showScreen(QVPaymentMethods, { providers: [optionOf('mobile_number', plan)] });
  expect(screen.getByText('1 Medical Consultation, by call only')).toBeTruthy();
  expect(screen.getByText(/^Free until .*9 JOD/)).toBeTruthy();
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
