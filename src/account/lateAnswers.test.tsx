/*
 * Checks that an answer which arrives after the user has left its screen signs nobody in. Three
 * flows end in a request that is slowed down to 5000 ms, and each is left about a second after
 * that request. Each flow runs twice: first nobody signs in afterwards, then another member does
 * before the late answer lands. The store, the saved token and the open screens are compared at
 * the end.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { openScreens, pass, signIn, store, tokenPair } from '#/testing/app';
import { after, network } from '#/testing/network';
import { fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVMobileVerify } from './phone/QVMobileVerify';
import { QVForgetPassword } from './reset/QVForgetPassword';
import { QVMobilePassword } from './signUp/QVMobilePassword';

jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));

/**
 * These keys name the request that is slowed down in each row, and also serve as keys of
 * `answers`. The 7 in the password path is the `member_id` that the other answers give.
 */
const CODE = 'POST members/verify-pin-code';
const PASSWORD = 'PUT members/7';
const SIGN_UP = 'POST members';

async function proveByCode() {
  await showScreen(QVMobileVerify, { mobile: '962 790000001' });
  await pass(500);
  await fill('container_digit_0', '123456');
}

/**
 * This flow passes through the code step too. There the code is answered at once, because only the
 * password request is slow in its row.
 */
async function resetPassword() {
  await showScreen(QVForgetPassword, undefined);
  await fill('mobile_num_field', '0790000001');
  await press('btn_forgotPasswordText_3');
  await press('delivery_sms');
  await pass(500);
  await fill('container_digit_0', '123456');
  await pass(500);
  await fill('new_password', 'another1');
  await fill('new_password_again', 'another1');
  await press('btn_forgotPasswordText_9');
}

async function signUp() {
  await showScreen(QVMobilePassword, {});
  await fill('mobile_num_field', '0790000001');
  // Several password fields share one test ID, so each of them gets the same text.
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('terms');
  await press('btn_email_login_submit_btn');
}

test.each([
  ['a code', proveByCode, CODE],
  ['a new password', resetPassword, PASSWORD],
  ['an account', signUp, SIGN_UP],
])(
  'who leaves while %s is on its way stays a guest, or whom they signed in as instead',
  async (_, act, slow) => {
    // With Jordan as the country, the typed 0790000001 belongs to the 962790000001 of the answers.
    Constants.ProductionMode = false;
    Constants.COUNTRY_CODE = 'JO';
    const jwt = tokenPair();
    const answers = {
      'GET countries/{id}': {},
      'POST members/request-pin-code': { sent: true, remainingTime: 90 },
      [CODE]: { validPinCode: true, jwt, member: { id: 7, mobile: '962790000001' } },
      'GET members/current-info': { member_id: 7, phone: '962790000001' },
      [PASSWORD]: {},
      [SIGN_UP]: { jwt, member_id: 7, phr_id: 70 },
    };
    // Only the operation under test waits 5000 ms; the others answer without delay, so the flow
    // reaches it.
    for (const [operation, answer] of Object.entries(answers))
      network.answer(operation, operation === slow ? after(5000, answer) : answer);

    // `act` is one of the three flows here, not the function of the testing library. Going back
    // after 1000 ms leaves the request open, and the next 10,000 ms take the test well past its
    // answer.
    await act();
    await pass(1000);
    await pressBack();
    await pass(10_000);
    expect([store.getState().loggedUser, await getToken(), openScreens()]).toEqual([null, undefined, []]);

    await act();
    await pass(1000);
    await pressBack();
    await signIn({ userId: 8 });
    // Read before the late answer can land. If member 7's tokens were stored afterwards, this
    // comparison would show it, even with user 8 still in the store.
    const ofNext = await getToken();
    await pass(10_000);
    expect([store.getState().loggedUser?.userId, await getToken(), openScreens()]).toEqual([8, ofNext, []]);
  },
);
