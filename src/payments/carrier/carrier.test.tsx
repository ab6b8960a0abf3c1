import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { links } from '#/platform/links/links';
import { isPaymentOpen } from '#/subscriptions/shared/paying/earlierPayment';
import { pass, signIn } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { optionOf } from '#/testing/options';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVHandleSTCSubscription, SmsSubscriptionScreen } from './QVHandleSTCSubscription';
import { QVVerifyTPayPinCodeVC } from './QVVerifyTPayPinCodeVC';
import { smsLink } from './smsLink';

const top = () => Constants.navigator?.getCurrentRoute();

const bySms = optionOf('mobile_number', { sms: { short_code: '80', sub_keyword: 'GO' } });

function Plans({ navigation }: ScreenProps) {
  const customView = <QVHandleSTCSubscription plan={bySms} navigation={navigation} />;
  return <Pressable testID="buy" onPress={() => QVActionSheet.show({ customView })} />;
}

const PLANS = 'GET subscriptions/plans';

beforeEach(async () => {
  network.answer(PLANS, []);
  await signIn({ phone: '962790000001' });
});

test.each([
  [{ sub_number: '80', short_code: '81', sub_keyword: 'SUB', subscribe_code: '1' }, 'sms:80?body=SUB'],
  [{ sub_number: '', short_code: '81', subscribe_code: '*1+' }, 'sms:81?body=*1+'],
  [{ short_code: '81', sub_keyword: 'SUB 7#&ط' }, 'sms:81?body=SUB%207%23%26%D8%B7'],
])('writes the SMS of %j', (sms, link) => expect(smsLink(sms)).toBe(link));

test('a PIN is sent once, in Latin digits; a refused one stays with the reason', async () => {
  Constants.couponCode = 'HEALTH20';
  network.answer('POST subscriptions', after(1000, status(422, [{ message: 'Wrong PIN' }])), {});
  network.answer('GET members/current-info', { member_id: 7 });
  const promotion = { number_of_days: 3 };
  await showScreen(QVVerifyTPayPinCodeVC, {
    plan: optionOf('Idex', { id: '22', qvo_subscription_plan_id: 43, promotion }),
  });
  expect(screen.getByTestId('price_band')).toHaveTextContent(/0 +JOD.*renewed .*9 JOD/);
  await press('Confirm code');
  expect(screen.getByText('This field is required')).toBeTruthy();

  await fill('pinCode', '١٢٣ ٤ ');
  await press('Confirm code');
  await press('btn_ConfirmCode');
  await pass(1000);
  expect(network.sent('POST subscriptions')).toEqual([
    { payment_type_id: 22, plan_id: 43, qvo_coupon_code: 'HEALTH20', pin_code: '1234' },
  ]);
  expect(screen.getByText('Wrong PIN')).toBeTruthy();
  expect(top()?.name).toBe('QVVerifyTPayPinCodeVC');

  await press('Confirm code');
  expect(top()).toMatchObject({ name: 'QVCompleteSubscriptionPopUp', params: { isSuccess: true } });
});

test('the operator says by itself why a PIN takes no money', async () => {
  const data = { errorGroup: 'Insufficient_Funds', errorMask: 'Your credit is too small' };
  network.answer('POST subscriptions', status(422, data));
  network.answer('GET members/current-info', { member_id: 7 });
  await showScreen(QVVerifyTPayPinCodeVC, { plan: optionOf('Idex', { id: '22' }) });
  await fill('pinCode', '1234');
  await press('Confirm code');
  expect(screen.getByText('Your credit is too small')).toBeTruthy();
});

test('whoever would be charged another price than the one that shows is asked before the PIN is sent', async () => {
  network.answer(PLANS, [optionOf('Idex', { price_local: 12 })]);
  await showScreen(QVVerifyTPayPinCodeVC, { plan: optionOf('Idex', { id: '22' }) });
  await fill('pinCode', '1234');
  await press('Confirm code');
  expect(alertText()).toMatch(/It is now 12 JOD/);
  await press('Close');
  expect(network.sent('POST subscriptions')).toEqual([]);
});

test('a PIN whose answer is lost may have paid, and counts once the subscription is seen', async () => {
  network.answer('POST subscriptions', offline);
  const paid = { member_id: 7, canAccessService: true };
  network.answer('GET members/current-info', { member_id: 7 }, offline, paid);
  await showScreen(QVVerifyTPayPinCodeVC, { plan: optionOf('Idex', { id: '22' }) });
  await fill('pinCode', '1234');
  await press('Confirm code');
  expect(screen.getByText(/may have gone through/)).toBeTruthy();
  await press('Confirm code');
  expect(network.sent('POST subscriptions')).toHaveLength(1);
  expect(top()).toMatchObject({ name: 'QVCompleteSubscriptionPopUp', params: { isSuccess: true } });
});

test.each([
  ['media_world', 'media-world'],
  ['Idex', 'idex'],
  ['threeANet', 'three-anet'],
  ['STCPay', 'tpay'],
])('after two minutes %s is asked for another PIN at its own gateway', async (key, gateway) => {
  network.answer(
    `POST subscriptions/${gateway}-resend-verification-pin`,
    status(422, [{ message: 'Too many' }]),
  );
  await showScreen(QVVerifyTPayPinCodeVC, { plan: optionOf(key) });
  await pass(119_000);
  expect(screen.queryByTestId('condition_terms')).toBeNull();
  await pass(1000);
  await press('condition_terms');
  await press('0_actionsheet_btn');
  await pass(1000);
  expect(alertText()).toBe('Too many');
});

test('the SMS sheet stays until the member has the plan, and then leads to the result', async () => {
  // As the app does by itself.
  const comeBack = async () => {
    await act(() => readMember());
    await pass(1000);
  };
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  network.answer(
    'GET members/current-info',
    { member_id: 7, canAccessService: false },
    { member_id: 7, canAccessService: true },
  );
  await showScreen(Plans);
  await press('buy');

  expect(screen.getByTestId('price_band')).toHaveTextContent(/9 +JOD/);
  await press('Continue');
  expect(open).toHaveBeenCalledWith('sms:80?body=GO');
  expect(isPaymentOpen()).toBe(true);
  await comeBack();
  expect(QVActionSheet.isShowing()).toBe(true);
  await comeBack();
  expect([top()?.name, QVActionSheet.isShowing()]).toEqual(['QVCompleteSubscriptionPopUp', false]);
});

test('a plan that arrives by SMS while another screen lies above leads to the result afterwards', async () => {
  network.answer('GET members/current-info', { member_id: 7, canAccessService: true });
  await showScreen(SmsSubscriptionScreen, { plan: bySms });
  act(() => navigate('QVMyOrder'));
  await act(() => readMember());
  expect(top()?.name).toBe('QVMyOrder');
  act(goBack);
  await pass();
  expect(top()?.name).toBe('QVCompleteSubscriptionPopUp');
});
