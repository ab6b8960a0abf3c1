import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { goBack, navigate } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { t } from '#/core/text/translate';
import { mayPay } from '#/payments/dispatch/mayPay';
import { openBills } from '#/payments/shared/openBill';
import { isPaymentOpen } from '#/subscriptions/shared/earlierPayment';
import { pass, signIn } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { planOf, subscribedTo } from '#/testing/plans';
import { realtime } from '#/testing/realtime';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { aliasOf, faultOfAlias } from './cliqAlias';
import { getPackageName } from './getPackageName';
import { QVCliq } from './QVCliq';
import { QVeFawateercomPayment } from './QVeFawateercomPayment';
import { QVWeAcceptPayment } from './QVWeAcceptPayment';

const PREPARE = 'POST subscriptions/prepare-payment';
const MEMBER = 'GET members/current-info';
const bill = {
  qvo_efawateercom_request_initiation_id: 7400,
  pusher_channel_name: 'private-bill',
  payment_config: { auth_key: 'key', cluster: 'eu' },
};
const stack = () => Constants.navigator?.getRootState()?.routes.map(({ name }) => name);
const memberHasAccess = (canAccessService: boolean) =>
  network.answer(MEMBER, { member_id: 7, canAccessService });

beforeEach(async () => {
  await signIn({ first_name: 'Amal', last_name: 'Zaidan' });
  memberHasAccess(false);
});

test.each([
  ['typePhone', '00962791234567', undefined],
  ['typePhone', '+962791234567', 'noJordanianMobile'],
  ['typePhone', '00962761234567', 'noJordanianMobile'],
  ['typePhone', '', 'noJordanianMobile'],
  ['cliqNickName', 'AML', 'tooShort'],
  ['cliqNickName', 'AMAL', undefined],
] as const)('the %s alias "%s" has the fault %s', (type, alias, fault) => {
  expect(faultOfAlias(type, alias)).toBe(fault);
});

test.each([
  ['typePhone', '٠٧٩ 123 4567', '00962791234567'],
  ['typePhone', '+962 79 123 4567', '00962791234567'],
  ['typePhone', '00962791234567', '00962791234567'],
  ['typePhone', '0791', '0791'],
  ['cliqNickName', 'HUDA ', 'HUDA'],
  ['cliqNickName', '0791234567', '0791234567'],
] as const)('a CliQ account known by its %s is typed as "%s", and sent as %s', (type, typed, alias) => {
  expect(aliasOf(type, typed)).toBe(alias);
});

test.each([
  [{ qvo_package_id: 4 }, 'Old'],
  [{ qvo_package_id: 99 }, 'Internal'],
  [{}, 'Family'],
  [{ packages: [] }, 'Monthly plan'],
])('a bill for %j is named %s', (fields, name) => {
  const packages = [
    { qvo_package_id: 15, status: 'active', english_name: 'Internal' },
    { qvo_package_id: 4, status: 'inactive', english_name: 'Old' },
    { qvo_package_id: 5, status: 'active', english_name: 'Family' },
  ];
  expect(getPackageName(optionOf('cliq', { display_name: 'Monthly plan', packages, ...fields }))).toBe(name);
});

test('news of a bill counts only when the member has access, and the channel goes with the screen', async () => {
  network.answer(PREPARE, status(500), bill);
  await showScreen(QVeFawateercomPayment, { plan: optionOf('efawateercom', { discounted_price: 7.2 }) });
  await press('OK');
  await pass(1000);
  expect(screen.getByText('7.2 JOD')).toBeTruthy();
  await press('Retry');
  expect(screen.getByTestId('paymentCode')).toHaveTextContent('7400');
  expect(screen.getAllByText(/7400/)).toHaveLength(2);
  expect(isPaymentOpen()).toBe(true);

  await act(async () => realtime.publish('private-bill', 'subscription-status'));
  expect(stack()).toEqual(['HomePage', 'QVeFawateercomPayment']);
  memberHasAccess(true);
  await act(async () => realtime.report('unavailable'));
  expect(stack()).toEqual(['HomePage', 'QVeFawateercomPayment', 'QVCompleteSubscriptionPopUp']);

  act(goBack);
  act(goBack);
  expect(realtime.channels()).toEqual([]);
});

test('a bill that is paid while a message has opened another screen leads to the result afterwards', async () => {
  network.answer(PREPARE, bill);
  await showScreen(QVeFawateercomPayment, { plan: optionOf('efawateercom') });
  act(() => navigate('QVMyOrder'));
  memberHasAccess(true);
  await act(() => readMember());
  expect(stack()?.at(-1)).toBe('QVMyOrder');
  act(goBack);
  expect(stack()?.at(-1)).toBe('QVCompleteSubscriptionPopUp');
});

test('a bill that is shown again is watched as before, and not written anew', async () => {
  network.answer(PREPARE, bill);
  await showScreen(QVeFawateercomPayment, { plan: optionOf('efawateercom') });
  const [kept] = openBills();
  screen.unmount();
  expect(realtime.channels()).toEqual([]);
  await showScreen(QVeFawateercomPayment, kept);
  expect([network.sent(PREPARE).length, realtime.channels()]).toEqual([1, ['private-bill']]);
});

test('the number of a CliQ account can be copied from elsewhere, with its blanks and unseen marks', async () => {
  network.answer(PREPARE, bill);
  await showScreen(QVCliq, { plan: optionOf('cliq') });
  await press('cliqChooseType');
  await press('item_Phone number');
  await press('Enter');
  await pass(1000);
  await fill('cliqAlias', '\u202A00962 79 123 4567\u202C');
  await press('btn_cliqSendRequest');
  expect(network.sent(PREPARE)).toMatchObject([{ alias: '00962791234567' }]);
});

test('a second press sends no second CliQ request', async () => {
  network.answer(PREPARE, after(2000, bill));
  await showScreen(QVCliq, { plan: optionOf('cliq') });
  await fill('cliqAlias', 'AMAL٧');
  await press('btn_cliqSendRequest');
  await press('btn_cliqSendRequest');
  await pass(2000);
  expect(network.sent(PREPARE)).toEqual([{ qvo_subscription_plan_id: 42, alias: 'AMAL7' }]);
  expect(screen.getByText('Your payment request has been sent')).toBeTruthy();
  // Nobody is told to send it again.
  const isShown = (text: RegExp) => screen.queryByText(text) !== null;
  expect([/Send the payment/, /^1\. Open/, /no payment for this bill yet: .*JOD/].map(isShown)).toEqual([
    false,
    true,
    true,
  ]);
  expect(realtime.channels()).toEqual(['private-bill']);
});

test('of two CliQ requests for one plan only one is to be accepted, and the other is needless once it was', async () => {
  const isSaid = () => screen.queryByText(/pay only one of them/) !== null;
  for (const qvo_efawateercom_request_initiation_id of [7400, 7500]) {
    network.answer(PREPARE, { ...bill, qvo_efawateercom_request_initiation_id });
    await showScreen(QVCliq, { plan: optionOf('cliq') });
    await fill('cliqAlias', 'AMAL7');
    await press('btn_cliqSendRequest');
    if (alertText()) await press('Pay otherwise');
    await pass(1000);
    expect(isSaid()).toBe(qvo_efawateercom_request_initiation_id === 7500);
    screen.unmount();
  }
  const subscription = { qvo_subscription_plan_id: 42 };
  network.answer(MEMBER, { member_id: 7, canAccessService: true, subscription });
  await act(() => readMember());
  expect(openBills()).toMatchObject([{ isNeedless: true }]);
});

test('a bill whose answer was lost is written again only for who asks for it', async () => {
  network.answer(PREPARE, offline);
  const plan = optionOf('efawateercom');
  await showScreen(QVeFawateercomPayment, { plan });
  await showScreen(QVWeAcceptPayment, { plan });
  act(() => events.emit('lineIsBack'));
  await pass();
  expect(network.sent(PREPARE)).toHaveLength(2);
});

test('a payment point needs the name first, and "I have paid" is no proof', async () => {
  await signIn({ first_name: 'Amal', last_name: '' });
  network.answer('PUT members/7', { member_id: 7 });
  network.answer(PREPARE, { payment: { bill_reference: 555 } });
  await showScreen(QVWeAcceptPayment, { plan: optionOf('we_accept') });
  await press('Continue');
  expect(network.requests).toEqual([]);

  await fill('payerLastName', 'Zaidan');
  await press('Continue');
  expect(network.sent('PUT members/7')).toEqual([{ first_name: 'Amal', last_name: 'Zaidan' }]);
  expect(screen.getByTestId('paymentCode')).toHaveTextContent('555');

  await pass(1000);
  await press('I have paid');
  // They may have pressed it before they went to the shop.
  expect(alertText()).toMatch(/can't tell yet.*payment point.*have paid, do not pay again/s);
  expect(stack()).not.toContain('QVCompleteSubscriptionPopUp');
});

test('one who has paid at a payment point is not sent to pay again because the server is silent', async () => {
  network.answer(PREPARE, { payment: { bill_reference: 555 } });
  network.answer(MEMBER, status(503));
  await showScreen(QVWeAcceptPayment, { plan: optionOf('we_accept') });
  await press('I have paid');
  // Nobody has said that the money is missing.
  expect(alertText()).toMatch(/can't tell yet.*do not pay again/s);
  network.answer(MEMBER, { member_id: 7 });
  await press('OK');
  await pass(1000);
  const navigation = Constants.navigator as unknown as Navigation;
  act(() => void mayPay({ plan: optionOf('credit_card'), navigation }));
  await pass();
  expect(alertText()).toMatch(/last payment is not confirmed yet/);
  // The bill is that payment, and no second question.
  await press('Pay again');
  // Nor is there one at the next step.
  act(() => void mayPay({ plan: optionOf('credit_card'), navigation }));
  await pass();
  expect([alertText(), stack()?.at(-1)]).toEqual([undefined, 'QVWeAcceptPayment']);
});

test('one whose courier has not told of the money is asked before another payment', async () => {
  network.answer(PREPARE, { payment: { bill_reference: 555 } });
  await showScreen(QVWeAcceptPayment, { plan: optionOf('we_accept') });
  network.answer(MEMBER, subscribedTo(planOf(2, paymentMethodsIDs.AyMakan), 5));
  const navigation = Constants.navigator as unknown as Navigation;
  const answered = jest.fn();
  act(() => void mayPay({ plan: optionOf('credit_card'), navigation }).then(answered));
  await pass(1000);
  expect(alertText()).toMatch(/If you have paid, do not pay again/);
  await press('Close');
  expect(answered).toHaveBeenCalledWith(false);
});

test.each([
  ['its page', 'https://pay.example.com/1', false, 'QV3DSecurePaymentVC'],
  ['the reference when the page is blank', ' ', false, 'QVWeAcceptPayment'],
  ['the reference that was asked for on its page', 'https://pay.example.com/1', true, 'QVWeAcceptPayment'],
])('Fawry shows %s', async (_, redirectUrl, wantsReference, shown) => {
  network.answer(PREPARE, { redirectUrl, reference_number: 9 });
  await showScreen(QVWeAcceptPayment, { plan: optionOf('fawry'), wantsReference });
  expect(stack()).toEqual(['HomePage', shown]);
});

test.each(['fawry', 'we_accept'] as const)(
  'who pays by %s needs no e-mail address, and nothing else becomes the one of the account',
  async (key) => {
    await signIn({ first_name: '', last_name: '', email: 'amal@example.com' });
    network.answer('PUT members/7', {});
    network.answer(PREPARE, { reference_number: 9 });
    await showScreen(QVWeAcceptPayment, { plan: optionOf(key) });
    await fill('payerFirstName', 'Amal');
    await fill('payerLastName', 'Zaidan');
    await fill('email', '01012345678');
    await press(t('we_accept_subscribe_now'));
    expect(screen.getByText(t('emailValidationError'))).toBeTruthy();
    await fill('email', '');
    await press(t('we_accept_subscribe_now'));
    expect(network.sent('PUT members/7')).toEqual([{ first_name: 'Amal', last_name: 'Zaidan' }]);
    expect(network.sent(PREPARE)).toHaveLength(1);
  },
);

test('a CliQ request that was accepted although its answer was lost is not sent again', async () => {
  network.answer(PREPARE, offline);
  await showScreen(QVCliq, { plan: optionOf('cliq') });
  await fill('cliqAlias', 'AMAL');
  await press('btn_cliqSendRequest');
  await press('alert_action_0');
  await pass(500);
  memberHasAccess(true);
  await press('btn_cliqSendRequest');
  expect([network.sent(PREPARE).length, stack()?.at(-1)]).toEqual([1, 'QVCompleteSubscriptionPopUp']);
});
