import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { goBack, navigate } from '#/core/navigation';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { isPaymentOpen } from '#/subscriptions/shared/paying/earlierPayment';
import { pass, signIn } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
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
  ['cliqNickName', 'HUDA٧ ', 'HUDA7'],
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

test('a second press sends no second CliQ request', async () => {
  network.answer(PREPARE, after(2000, bill));
  await showScreen(QVCliq, { plan: optionOf('cliq') });
  await fill('cliqAlias', 'AMAL٧');
  await press('btn_cliqSendRequest');
  await press('btn_cliqSendRequest');
  await pass(2000);
  expect(network.sent(PREPARE)).toEqual([{ qvo_subscription_plan_id: 42, alias: 'AMAL7' }]);
  expect(screen.getByText('Your payment request has been sent')).toBeTruthy();
  expect(realtime.channels()).toEqual(['private-bill']);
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
  expect(network.sent('PUT members/7')).toEqual([{ first_name: 'Amal', last_name: 'Zaidan', email: '' }]);
  expect(screen.getByTestId('paymentCode')).toHaveTextContent('555');

  await pass(1000);
  await press('I have paid');
  expect(alertText()).toContain('Payment not completed');
  expect(stack()).not.toContain('QVCompleteSubscriptionPopUp');
});

test('one who has paid at a payment point is not sent to pay again because the server is silent', async () => {
  network.answer(PREPARE, { payment: { bill_reference: 555 } });
  network.answer(MEMBER, status(503, { message: 'Closed for an hour' }));
  await showScreen(QVWeAcceptPayment, { plan: optionOf('we_accept') });
  await press('I have paid');
  expect(alertText()).toBe('Closed for an hour');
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
