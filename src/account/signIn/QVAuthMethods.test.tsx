import { fireEvent, screen } from '@testing-library/react-native';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { googleSignIn } from '#/platform/signIn/googleSignIn';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass } from '#/testing/app';
import { network, status } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVForgetPassword } from '../reset/QVForgetPassword';
import { QVAuthMethods } from './QVAuthMethods';

jest.mock('#/platform/signIn/googleSignIn', () => ({ googleSignIn: jest.fn(async () => null) }));

const LOGIN = 'POST members/login';

function open(params?: object) {
  network.answer(LOGIN, status(422, [{ message: 'Not right' }]));
  return showScreen(QVAuthMethods, params);
}

const type = (field: string, text: string) => fireEvent.changeText(screen.getByTestId(field), text);

const signIn = () => press('btn_loginBtnCTA');

test('a second wrong password is heard as the first was', async () => {
  await open();
  type('mobile_num_field', '0790000001');
  for (const password of ['welcome1', 'welcome2']) {
    type('email_login_pass_txt', password);
    await signIn();
    await pass(300);
  }
  // She may have a new number, and would sign up for a second account. Or be in another country.
  const said = [expect.stringMatching(/^Not right\nTried with \u200E\+962 790000001.*former number/s)];
  expect(jest.mocked(say).mock.calls).toEqual([said, said]);
});

test('who is new and tries to sign in, or to get a new password, comes to a sign-up with their number', async () => {
  await open();
  type('mobile_num_field', '0790000099');
  type('email_login_pass_txt', 'welcome1');
  await signIn();
  await press(`${t('emailLoginRegister1')} ${t('joinNow')}`);
  const signUp = { name: 'QVMobilePassword', params: { phone: '962 790000099' } };
  expect(openScreens().at(-1)).toMatchObject(signUp);

  network.answer('POST members/verify-pin-code', {});
  await showScreen(QVForgetPassword, { phone: '962 790000099', typed: '0790000099', wait: 90 });
  type('container_digit_0', '123456');
  await pass(500);
  await press(t('CreateAccountTitle'));
  expect(openScreens().at(-1)).toMatchObject(signUp);
});

test('the biometric box counts at every attempt, by password or by a vendor', async () => {
  await open({ showAuthFlag: true, activeFaceId: true });
  type('mobile_num_field', '0790000001');
  type('email_login_pass_txt', 'welcome1');
  await signIn();
  expect(Constants.ACTIVE_FACE_ID).toBe(true);

  fireEvent.press(screen.getByRole('checkbox'));
  await signIn();
  expect(Constants.ACTIVE_FACE_ID).toBe(false);
  expect(network.sent(LOGIN)).toHaveLength(2);

  fireEvent.press(screen.getByRole('checkbox'));
  // A double tap is one.
  fireEvent.press(screen.getByTestId('auth_method_gmail_btn'));
  fireEvent.press(screen.getByTestId('auth_method_gmail_btn'));
  await pass();
  expect(googleSignIn).toHaveBeenCalledTimes(1);
  expect(Constants.ACTIVE_FACE_ID).toBe(true);
});

test('an address that the user gives up does not stand in the way of the phone number', async () => {
  await open();
  type('mobile_num_field', '0790000001');
  type('email_login_pass_txt', 'welcome1');
  fireEvent.press(screen.getByTestId('tab_email'));
  type('email_login_user_txt', 's');
  type('email_login_user_txt', '');
  const button = screen.getByTestId('btn_loginBtnCTA');
  expect(button).toBeDisabled();
  fireEvent.press(screen.getByTestId('tab_mobile'));
  expect(button).toBeEnabled();
});

test('says what is wrong one field after the other, and sends nothing until all is right', async () => {
  await open();
  fireEvent.press(screen.getByTestId('tab_email'));
  type('email_login_user_txt', 'sara@');
  type('email_login_pass_txt', 'short');
  await signIn();
  expect(screen.getAllByRole('alert').map(({ props }) => props.children)).toEqual([
    t('emailValidationError'),
  ]);
  type('email_login_user_txt', 'sara@example.com');
  await signIn();
  expect(screen.getAllByRole('alert').map(({ props }) => props.children)).toEqual([
    t('passwordValidationError'),
  ]);
  expect(network.requests).toEqual([]);
  expect(screen.queryByRole('checkbox')).toBeNull();
});
