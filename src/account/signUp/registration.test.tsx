import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { registerMember } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVAccountSureVC } from './QVAccountSureVC';
import { QVMobilePassword } from './QVMobilePassword';

jest.mock('#/core/endpoints', () => ({ registerMember: jest.fn() }));
jest.mock('#/ui/overlays/responses', () => ({ showAllResponseMessage: jest.fn() }));
jest.mock('#/ui/countries/CountryFlag', () => ({ CountryFlag: () => null }));
jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));
jest.mock('#/account/signIn/socialLogin', () => ({}));

afterEach(() => jest.useRealTimers());

const navigation = { navigate: jest.fn(), replace: jest.fn() };
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

async function open<Params>(Screen: ComponentType<ScreenProps<Params>>, params: Params) {
  const props = { navigation, route: { key: '', name: '', params } } as unknown as ScreenProps<Params>;
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Screen {...props} />
    </SafeAreaProvider>,
  );
  await act(async () => {});
  fireEvent.changeText(screen.getByTestId('mobile_num_field'), '0790000001');
  fireEvent.press(screen.getByTestId('terms'));
}

const press = (button: string) => act(async () => void fireEvent.press(screen.getByTestId(button)));
const refusal = (code: number, message: string) => ({ code, data: [{ field: 'mobile', message }] });

const vendorUser = {
  method: 'google',
  accessToken: 'vendor-token',
  userId: 'vendor-id',
  firstName: 'Amal',
  lastName: 'Zaidan',
  email: 'amal@example.com',
};

test.each([
  { code: 422, message: 'Mobile Already Registered.', leadsOn: true },
  { code: 409, message: 'Mobile Already Registered.', leadsOn: false },
  { code: 422, message: 'Wrong number', leadsOn: false },
])('a vendor’s user with a taken phone: $code "$message"', async ({ code, message, leadsOn }) => {
  jest.mocked(registerMember).mockResolvedValue(refusal(code, message));
  await open(QVAccountSureVC, vendorUser);
  await press('btn_continue');
  const mobile = '962 790000001';
  const verify = ['QVMobileVerify', { mobile, isMerging: false, accessToken: 'vendor-token' }];
  expect(navigation.navigate.mock.calls).toEqual(leadsOn ? [verify] : []);
  expect(showAllResponseMessage).toHaveBeenCalledTimes(leadsOn ? 0 : 1);
});

test('an answer without an account is not taken for one', async () => {
  jest.mocked(registerMember).mockResolvedValue({ code: 200, data: {} });
  await open(QVAccountSureVC, vendorUser);
  await press('btn_continue');
  expect(navigation.replace).not.toHaveBeenCalled();
  expect(showAllResponseMessage).toHaveBeenCalledWith({ message: 'wrongAlert' });
});

test('an address that the user clears is not sent', async () => {
  jest.mocked(registerMember).mockResolvedValue({ code: 200, data: { member_id: 7, phr_id: 70 } });
  await open(QVAccountSureVC, vendorUser);
  fireEvent.changeText(screen.getByTestId('email'), '');
  fireEvent(screen.getByTestId('email'), 'blur');
  expect(screen.queryByTestId('email')).toBeNull();
  await press('btn_continue');
  expect(registerMember).toHaveBeenCalledWith({
    mobile: '962 790000001',
    method: 'google',
    access_token: 'vendor-token',
    user_id: 'vendor-id',
  });
});

test('a sign-up: no request with a wrong password, and the old error goes with each attempt', async () => {
  jest.mocked(registerMember).mockResolvedValue(refusal(409, 'Mobile Already Registered.'));
  jest.useFakeTimers();
  await open(QVMobilePassword, {});
  const attempt = async (password: string, repeated: string) => {
    const [first, second] = screen.getAllByTestId('email_login_pass_txt');
    if (first) fireEvent.changeText(first, password);
    if (second) fireEvent.changeText(second, repeated);
    await press('btn_email_login_submit_btn');
    // A button takes no second press right after the first.
    await act(async () => jest.advanceTimersByTimeAsync(200));
    return screen.queryAllByRole('alert').map(({ props }) => props.children);
  };
  expect(await attempt('12345', '12345')).toEqual(['passwordValidationError', 'passwordValidationError']);
  expect(await attempt('welcome2', 'welcome3')).toEqual(['profilePasswordShouldMatchError']);
  expect(registerMember).not.toHaveBeenCalled();
  expect(await attempt('welcome2', 'welcome2')).toEqual(['mobileAlreadyRegistered']);
  expect(registerMember).toHaveBeenCalledWith({ mobile: '962 790000001', password: 'welcome2' });
  expect(await attempt('welcome2', 'welcome3')).toEqual(['profilePasswordShouldMatchError']);
});
