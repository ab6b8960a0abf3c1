import { screen } from '@testing-library/react-native';
import { QVAuthMethods } from '#/account/signIn/QVAuthMethods';
import { navigate, noteTyping } from '#/core/navigation';
import { loginAction } from '#/core/session/session';
import { logoutFunction } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { alertText, press, show, showScreen } from '#/testing/screen';
import { fillUpward } from './fillUpward';

const member = { userId: 7, email: 'amal@example.com', msisdn: '966500000002' };

test.each([
  [7, ['QVAskFreeQuestion']],
  [8, []],
])('whose session has ended hears so, signs in, and %i goes on with %j', async (userId, screens) => {
  fillUpward();
  await show();
  await signIn(member);
  navigate('QVAskFreeQuestion');
  noteTyping();
  logoutFunction();
  await pass(1000);
  expect([alertText(), openScreens()]).toEqual([expect.stringContaining('session has expired'), []]);
  await press('alert_action_0');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVAuthMethods', params: { phone: member.msisdn } });
  Constants.navigator?.dispatch({ type: 'POP_TO_TOP' });
  loginAction(store.dispatch, { userId });
  expect(openScreens().map(({ name }) => name)).toEqual(screens);
});

test('the sign-in begins with the account that is known', async () => {
  await showScreen(QVAuthMethods, { phone: '966500000002' });
  expect(screen.getByTestId('mobile_num_field')).toHaveDisplayValue('500000002');
  screen.unmount();
  await showScreen(QVAuthMethods, { email: member.email });
  expect(screen.getByTestId('email_login_user_txt')).toHaveDisplayValue(member.email);
});
