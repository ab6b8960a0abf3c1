import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { memberLogin } from './memberLogin';
import { QVAuthMethods } from './QVAuthMethods';
import { gmailLogin } from './socialLogin';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));
jest.mock('#/ui/countries/CountryFlag', () => ({ CountryFlag: () => null }));
jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));
jest.mock('./memberLogin', () => ({ memberLogin: jest.fn() }));
jest.mock('./socialLogin', () => ({ gmailLogin: jest.fn() }));

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

async function open(params?: object) {
  const props = { navigation: {}, route: { key: '', name: '', params } } as unknown as ScreenProps<undefined>;
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <QVAuthMethods {...props} />
    </SafeAreaProvider>,
  );
  await act(async () => {});
}

const type = (field: string, text: string) => fireEvent.changeText(screen.getByTestId(field), text);

/** Sends the form, and lets the refused sign-in end. */
async function signIn() {
  jest.useFakeTimers();
  fireEvent.press(screen.getByTestId('btn_loginBtnCTA'));
  await act(async () => jest.advanceTimersByTimeAsync(200));
  jest.useRealTimers();
  act(() => jest.mocked(memberLogin).mock.calls.at(-1)?.[0].stopLoading());
}

test('the biometric box counts at every attempt by password, and never for a vendor', async () => {
  await open({ showAuthFlag: true, activeFaceId: true });
  type('mobile_num_field', '0790000001');
  type('email_login_pass_txt', 'welcome1');
  await signIn();
  expect(Constants.ACTIVE_FACE_ID).toBe(true);

  fireEvent.press(screen.getByRole('checkbox'));
  await signIn();
  expect(Constants.ACTIVE_FACE_ID).toBe(false);
  expect(memberLogin).toHaveBeenCalledTimes(2);

  Constants.ACTIVE_FACE_ID = true;
  // A double tap is one.
  fireEvent.press(screen.getByTestId('auth_method_gmail_btn'));
  fireEvent.press(screen.getByTestId('auth_method_gmail_btn'));
  expect(gmailLogin).toHaveBeenCalledTimes(1);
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
  expect(screen.getAllByRole('alert').map(({ props }) => props.children)).toEqual(['emailValidationError']);
  type('email_login_user_txt', 'sara@example.com');
  await signIn();
  expect(screen.getAllByRole('alert').map(({ props }) => props.children)).toEqual([
    'passwordValidationError',
  ]);
  expect(memberLogin).not.toHaveBeenCalled();
  expect(screen.queryByRole('checkbox')).toBeNull();
});
