import { fireEvent, screen } from '@testing-library/react-native';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { googleSignIn } from '#/platform/signIn/googleSignIn';
import { pass } from '#/testing/app';
import { network, status } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVAuthMethods } from './QVAuthMethods';

jest.mock('#/platform/signIn/googleSignIn', () => ({ googleSignIn: jest.fn(async () => null) }));

const LOGIN = 'POST members/login';

function open(params?: object) {
  network.answer(LOGIN, status(422, [{ message: 'Not right' }]));
  return showScreen(QVAuthMethods, params);
}

const type = (field: string, text: string) => fireEvent.changeText(screen.getByTestId(field), text);

const signIn = () => press('btn_loginBtnCTA');

test('the biometric box counts at every attempt by password, and never for a vendor', async () => {
  await open({ showAuthFlag: true, activeFaceId: true });
  type('mobile_num_field', '0790000001');
  type('email_login_pass_txt', 'welcome1');
  await signIn();
  expect(Constants.ACTIVE_FACE_ID).toBe(true);

  fireEvent.press(screen.getByRole('checkbox'));
  await signIn();
  expect(Constants.ACTIVE_FACE_ID).toBe(false);
  expect(network.sent(LOGIN)).toHaveLength(2);

  Constants.ACTIVE_FACE_ID = true;
  // A double tap is one.
  fireEvent.press(screen.getByTestId('auth_method_gmail_btn'));
  fireEvent.press(screen.getByTestId('auth_method_gmail_btn'));
  await pass();
  expect(googleSignIn).toHaveBeenCalledTimes(1);
  expect(Constants.ACTIVE_FACE_ID).toBe(false);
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
