/*
 * Types one phone number in six spellings into the sign-in, sign-up and change-number screens and
 * checks the request that each screen sends. All three must reach the same number. The sign-in
 * sends it as plain digits, while the other two put a blank after the country code.
 */
import { screen } from '@testing-library/react-native';
import { Constants } from '#/core/settings/constants';
import { network, status } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVAuthMethods } from '../signIn/QVAuthMethods';
import { QVAccountSureVC } from '../signUp/QVAccountSureVC';
import { QVChangeMobile } from './QVChangeMobile';

jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));

/**
 * Every request here is refused, so a screen stops after sending and the test needs no answers for
 * what would follow a success.
 */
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
  // Spellings such as 0790000001 carry no country code, so the expected 962 depends on this
  // setting.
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

  // All three screens use the test ID mobile_num_field, so each is taken down before the next one
  // is shown.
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
