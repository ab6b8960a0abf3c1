import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { planOf, subscribedTo } from '#/testing/plans';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVPaymentMethods } from './QVPaymentMethods';
import { QVPlansDurations } from './QVPlansDurations';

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
  expect(screen.getByText(/^Free now, .*9 JOD/)).toBeTruthy();
});

test('where there are no packages, who has used up a plan reads when it renews', async () => {
  await signIn(subscribedTo(planOf(1, 9), 6));
  await showScreen(QVPlansDurations, { plans: { 7: [optionOf('mobile_number')] } });
  expect(screen.getByText(/reached the limit\s+Renews on .*01-02-2030/)).toBeTruthy();
});

test('a gift begins only once its reader has said so: who looks at it may keep it for when somebody is ill', async () => {
  network.answer('POST subscriptions', status(500));
  network.answer('GET subscriptions/plans', []);
  await signIn();
  network.answer('GET members/current-info', { member_id: 7 });
  const gift = optionOf(undefined, { id: '28', name: 'Health Fund', price_local: 0 });
  await showScreen(QVPaymentMethods, { providers: [optionOf('mobile_number'), gift] });
  await press('method_28');
  expect(network.sent('POST subscriptions')).toEqual([]);
  await press('Start the free plan');
  expect(network.sent('POST subscriptions')).toHaveLength(1);
});

test('of two operators the one that was pressed is explained, and then takes the payment', async () => {
  network.answer('POST subscriptions/prepare-payment', status(500));
  network.answer('GET subscriptions/plans', []);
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

test.each(['mobile_number', 'MyFatoora', 'fortumo'])(
  'a coupon that has run out since its price was shown stops %s once, and the next try names the full price',
  async (key) => {
    Constants.couponCode = 'HALF';
    const refusal = status(422, [{ message: 'This coupon is over' }]);
    await signIn();
    network.answer('GET members/current-info', { member_id: 7 });
    network.answer('GET subscriptions/plans', refusal, [optionOf(key)]);
    network.answer('GET subscriptions/validate-coupon', refusal);
    network.answer('POST subscriptions/prepare-payment', refusal);
    await showScreen(QVPaymentMethods, { providers: [optionOf(key, { discounted_price: 4.5 })] });
    await press(`method_${key}`);
    expect(alertText()).toBe('This coupon is over');
    await press('OK');
    await press(`method_${key}`);
    expect(alertText()).toMatch(/It is now .9 JOD/);
  },
);
