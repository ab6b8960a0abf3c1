import { fireEvent, screen } from '@testing-library/react-native';
import { awaitedCode } from '#/account/shared/awaitedCode';
import { isGivenUp } from '#/account/shared/formerNumber';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVChangeEmail } from '../profile/QVChangeEmail';
import { QVAuthMethods } from '../signIn/QVAuthMethods';
import { QVAccountSureVC } from '../signUp/QVAccountSureVC';
import { QVChangeMobile } from './QVChangeMobile';

jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));

const refused = status(422, [{ message: 'Not right' }]);

const vendorUser = {
  method: 'google',
  accessToken: 'vendor-token',
  userId: 'vendor-id',
  firstName: 'Amal',
  lastName: 'Zaidan',
  email: 'amal@example.com',
};

/** As people type a number: the profile shows it whole. The last one comes from an Urdu keyboard. */
const typed = [
  '0790000001',
  '962790000001',
  '00962790000001',
  '+962 79 000 0001',
  '٠٠٩٦٢٧٩٠٠٠٠٠٠١',
  '۰۷۹۰۰۰۰۰۰۱',
];

beforeEach(() => {
  Constants.COUNTRY_CODE = 'JO';
  Constants.ProductionMode = false;
});

test.each(typed)('%s is one number at the sign-in, the sign-up and a change', async (text) => {
  network.answer('POST members/login', refused);
  await showScreen(QVAuthMethods, {});
  await fill('mobile_num_field', text);
  await fill('email_login_pass_txt', 'welcome1');
  await press('btn_loginBtnCTA');
  expect(network.sent('POST members/login')).toMatchObject([{ mobile: '962790000001' }]);

  screen.unmount();
  network.answer('POST members', refused);
  await showScreen(QVAccountSureVC, vendorUser);
  await fill('mobile_num_field', text);
  await press('terms');
  await press('btn_continue');
  expect(network.sent('POST members')).toMatchObject([{ mobile: '962 790000001' }]);

  screen.unmount();
  network.answer('POST members/request-pin-code', refused);
  await showScreen(QVChangeMobile, {});
  await fill('mobile_num_field', text);
  await press('btn_next');
  expect(network.sent('POST members/request-pin-code')).toMatchObject([{ phone: '962 790000001' }]);
});

test.each([
  ['amal7@gmail,com', 'amal7@gmail.com'],
  ['amal٧@gmail،com. ', 'amal7@gmail.com'],
])('%s is %s at the sign-in, the sign-up and a change', async (text, email) => {
  network.answer('POST members/login', refused);
  await showScreen(QVAuthMethods, {});
  await press('tab_email');
  await fill('email_login_user_txt', text);
  await fill('email_login_pass_txt', 'welcome1');
  await press('btn_loginBtnCTA');
  expect(network.sent('POST members/login')).toMatchObject([{ email }]);

  screen.unmount();
  network.answer('POST members', refused);
  await showScreen(QVAccountSureVC, vendorUser);
  await fill('mobile_num_field', '0790000001');
  await fill('email', text);
  await press('terms');
  await press('btn_continue');
  expect(network.sent('POST members')).toMatchObject([{ email }]);

  screen.unmount();
  await signIn({});
  network.answer('PUT members/7', refused);
  await showScreen(QVChangeEmail, undefined);
  await fill('change_email_txt', text);
  await press('btn_completeProfileBtn');
  expect(network.sent('PUT members/7')).toEqual([{ email }]);
});

test('whose account has a number that can’t be right signs in by the second press, and nobody gets such an account', async () => {
  network.answer('POST members/login', refused);
  await showScreen(QVAuthMethods, {});
  await fill('mobile_num_field', '01001234567');
  await fill('email_login_pass_txt', 'welcome1');
  await press('btn_loginBtnCTA');
  expect(screen.getByText(t('phoneDigitsWrong'))).toBeOnTheScreen();
  expect(network.sent('POST members/login')).toEqual([]);
  await press('btn_loginBtnCTA');
  expect(network.sent('POST members/login')).toMatchObject([{ mobile: '9621001234567' }]);

  screen.unmount();
  await showScreen(QVAccountSureVC, vendorUser);
  await fill('mobile_num_field', '01001234567');
  await press('terms');
  for (const _ of ['once', 'twice']) await press('btn_continue');
  expect(network.sent('POST members')).toEqual([]);
});

test('a number of a country that is not listed is entered as its error says', async () => {
  network.answer('POST members', refused);
  await showScreen(QVAccountSureVC, vendorUser);
  await press('terms');
  await fill('mobile_num_field', '0933123456');
  await press('btn_continue');
  expect(screen.getByText(/begin the number with 00 and its code/)).toBeVisible();
  await fill('mobile_num_field', '00963933123456');
  await press('btn_continue');
  expect(network.sent('POST members')).toMatchObject([{ mobile: '963 933123456' }]);
});

test('whose phone closes the app over the code for a son goes on with his number, and nothing else of him was kept', async () => {
  const answers = { sent: true, remainingTime: 90 };
  network.answer('GET countries/{id}', {});
  network.answer('POST members/request-pin-code', answers);
  await signIn({ phone: '962 790000001' });
  const phrInfo = { phr_id: 71, name: 'Omar Zaidan', blood_type: 'O-' };
  await showScreen(QVChangeMobile, { phrInfo });
  expect(screen.getByText(t('numberFromNowOn', 'Omar Zaidan'))).toBeVisible();
  await press(t('myNumber'));
  expect(screen.getByDisplayValue('790000001')).toBeVisible();
  await fill('mobile_num_field', '0790000055');
  await press('btn_next');
  const { params } = awaitedCode() ?? {};
  expect(params).toEqual({ phone: '962 790000055', phrInfo: { phr_id: 71, name: 'Omar Zaidan' }, wait: 90 });
  screen.unmount();

  network.answer('PUT phrs/{id}/update-phone', {});
  await showScreen(QVChangeMobile, params);
  expect(screen.getByText('Omar Zaidan')).toBeVisible();
  fireEvent.changeText(
    screen.getByTestId('enter_digit_0'),
    '123456'.slice(0, Constants.VERIFICATION_DIGITS_COUNT),
  );
  await pass(400);
  expect(network.sent('PUT phrs/{id}/update-phone')).toEqual([
    expect.objectContaining({ phone: '962 790000055' }),
  ]);
});

test('whose new number is proven gives it to the addresses that have the former one, and to the relatives about whom doctors still call it', async () => {
  const own = { phr_id: 70, phr_relation_type_id: 5, phone: '962 790000001' };
  const omar = { phr_id: 71, name: 'Omar Zaidan', phone: '962790000009' };
  const salma = { phr_id: 72, name: 'Salma Zaidan', phone: '962790000001' };
  const nour = { phr_id: 73, name: 'Nour Zaidan', phone: '+962790000001' };
  await signIn({ phone: '962 790000001', phrs: [own, omar, salma, nour] });
  network.answer('GET countries/{id}', {});
  network.answer('POST members/request-pin-code', { sent: true, remainingTime: 90 });
  network.answer('POST members/verify-pin-code', { validPinCode: true });
  network.answer('PUT members/7', {});
  network.answer('GET members/current-info', { member_id: 7, phone: '962 790000055' });
  network.answer('PUT phrs/{id}/update-phone', {});
  const home = { id: 4, telephone: '962 790000001', region: { region: 'Khalda' }, floor: '3' };
  network.answer('GET order/addresses', [{ id: 3, telephone: '962 790000009' }, home]);
  network.answer('GET orders/address/{id}', home);
  // The line breaks right then.
  network.answer('POST order/edit-address', offline, 4);
  const prove = async () => {
    await press('btn_next');
    fireEvent.changeText(
      screen.getByTestId('enter_digit_0'),
      '123456'.slice(0, Constants.VERIFICATION_DIGITS_COUNT),
    );
    await pass(400);
  };
  await showScreen(QVChangeMobile, {});
  await fill('mobile_num_field', '0790000055');
  await prove();
  expect(screen.getByText(t('recordHasFormerNumber', 'Salma'))).toBeOnTheScreen();
  await press(t('notNow'));
  expect(screen.getByText(t('recordHasFormerNumber', 'Nour'))).toBeOnTheScreen();
  await press(t('changePhoneNumber'));
  await prove();
  expect(network.sent('PUT phrs/73/update-phone')).toMatchObject([{ phone: '962 790000055' }]);
  expect(network.sent('PUT phrs/72/update-phone')).toEqual([]);
  expect([omar, salma].map(isGivenUp)).toEqual([false, true]);
  const renewed = { address_id: 4, telephone: '962 790000055', area: 'Khalda', floor: '3' };
  await pass(5000);
  expect(network.sent('POST order/edit-address')).toMatchObject([renewed, renewed]);
  expect(openScreens()).toEqual([]);
});
