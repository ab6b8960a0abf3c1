/*
 * Drives the two sign-up screens, one for a vendor's user and one for a phone with a password,
 * against a scripted network. A test first sets the service's answers, then opens a screen and
 * presses on, and last compares the requests sent, the open screens and the texts shown. Several
 * answers for one operation are used in turn, so their order tells the story of a first try and
 * its repetition; a single one serves every request.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import type { ScreenProps } from '#/core/routes';
import { getRToken, getToken } from '#/core/session/secureStore';
import { saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { openScreens, pass, store, tokenPair } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVAccountSureVC } from './QVAccountSureVC';
import { QVMobilePassword } from './QVMobilePassword';

const REGISTER = 'POST members';

/**
 * The number typed here reaches the service as `962 790000001`. Tests that need another one fill
 * the field again afterwards.
 */
async function open<Params>(Screen: ComponentType<ScreenProps<Params>>, params: Params) {
  await showScreen(Screen, params);
  await fill('mobile_num_field', '0790000001');
  await press('terms');
}

const refusal = (code: number, message: string) => status(code, [{ field: 'mobile', message }]);

const vendorUser = {
  method: 'google',
  accessToken: 'vendor-token',
  userId: 'vendor-id',
  firstName: 'Amal',
  lastName: 'Zaidan',
  email: 'amal@example.com',
};

// It takes both the code 422 and the known message to lead on to the verification of the number.
// The same message with 409, or 422 with other words, leaves the user here with the message in an
// alert.
test.each([
  { code: 422, message: 'Mobile Already Registered.', leadsOn: true },
  { code: 409, message: 'Mobile Already Registered.', leadsOn: false },
  { code: 422, message: 'Wrong number', leadsOn: false },
])('a vendor’s user with a taken phone: $code "$message"', async ({ code, message, leadsOn }) => {
  network.answer(REGISTER, refusal(code, message));
  await open(QVAccountSureVC, vendorUser);
  await press('btn_continue');
  const params = { mobile: '962 790000001', isMerging: false, accessToken: 'vendor-token' };
  // The first open screen is the one under test, so `slice(1)` leaves what the press has opened.
  expect(openScreens().slice(1)).toEqual(leadsOn ? [{ name: 'QVMobileVerify', params }] : []);
  expect(alertText()).toBe(leadsOn ? undefined : message);
});

// An account needs both `jwt` and `member_id`, and an empty answer has neither. The user stays on
// the screen and reads the general error.
test('an answer without an account is not taken for one', async () => {
  network.answer(REGISTER, {});
  network.answer('POST members/login', refusal(404, 'No such user'));
  await open(QVAccountSureVC, vendorUser);
  await press('btn_continue');
  expect(openScreens()).toMatchObject([{ name: 'QVAccountSureVC' }]);
  expect(alertText()).toBe(t('errorOccurred'));
});

test('an address that the user clears is not sent', async () => {
  network.answer(REGISTER, { member_id: 7, phr_id: 70 });
  await open(QVAccountSureVC, vendorUser);
  await fill('email', '');
  // Leaving the emptied field takes it off the screen. The request must then lack the address
  // altogether: an empty string would fail the comparison below.
  fireEvent(screen.getByTestId('email'), 'blur');
  expect(screen.queryByTestId('email')).toBeNull();
  await press('btn_continue');
  expect(network.sent(REGISTER)).toEqual([
    { mobile: '962 790000001', method: 'google', access_token: 'vendor-token', user_id: 'vendor-id' },
  ]);
});

test('a sign-up: no request with a wrong password, and the old error goes with each attempt', async () => {
  network.answer(REGISTER, refusal(409, 'Mobile Already Registered.'));
  network.answer('POST members/login', refusal(422, 'Not right'));
  await open(QVMobilePassword, {});
  // Returns all error texts on the screen after the press, so one left over from the attempt
  // before would show as an extra entry.
  const attempt = async (password: string, repeated: string) => {
    // Both fields have the same test id: the first takes the password, the second its repetition.
    const [first, second] = screen.getAllByTestId('email_login_pass_txt');
    if (first) fireEvent.changeText(first, password);
    if (second) fireEvent.changeText(second, repeated);
    await press('btn_email_login_submit_btn');
    return screen.queryAllByRole('alert').map(({ props }) => props.children);
  };
  const [tooShort, unequal] = [t('passwordValidationError'), t('profilePasswordShouldMatchError')];
  // Five characters are too few, and each of the two fields says so. Two passwords that are long
  // enough but differ give a single error.
  expect(await attempt('12345', '12345')).toEqual([tooShort, tooShort]);
  expect(await attempt('welcome2', 'welcome3')).toEqual([unequal]);
  // Has to come before the first valid attempt, as that one does send requests.
  expect(network.requests).toEqual([]);
  // The message tells of a taken phone, so `register` tries to sign in with the same password.
  // That is refused too, and what remains is the error about the phone.
  expect(await attempt('welcome2', 'welcome2')).toEqual([t('mobileAlreadyRegistered')]);
  expect(network.sent(REGISTER)).toEqual([{ mobile: '962 790000001', password: 'welcome2' }]);
  expect(await attempt('welcome2', 'welcome3')).toEqual([unequal]);
});

// The first number is the one that `open` has typed, so going on with it again must reuse the
// account already made. The second number gets an account of its own, hence two registrations.
test.each([
  { phone: '0790000001', accounts: 1 },
  { phone: '0790000002', accounts: 2 },
])('back from the profile and on again with $phone makes $accounts accounts', async ({ phone, accounts }) => {
  network.answer(REGISTER, { member_id: 7, jwt: tokenPair() });
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  act(() => Constants.navigator?.goBack());
  await pass(1000);
  await fill('mobile_num_field', phone);
  await press('btn_email_login_submit_btn');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVCompleteProfile', params: { userId: 7 } });
  expect(network.sent(REGISTER)).toHaveLength(accounts);
});

// The first press loses both the registration and the sign-in that looks for its account. The
// second press signs in, finds account 7 and goes on with it. The 422 scripted for a second
// registration stays unused, as the count at the end proves.
test('an account whose answer was lost is signed in to with what was typed', async () => {
  network.answer(REGISTER, offline, refusal(422, 'Mobile Already Registered.'));
  const jwt = tokenPair();
  network.answer('POST members/login', offline, { user: { id: 7, phr_id: 70, jwt } });
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  await press('alert_action_0');
  await pass(500);
  await press('btn_email_login_submit_btn');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVCompleteProfile',
    params: { userId: 7, phrId: 70, jwt },
  });
  // A sign-in sends the number without the space that the registration has in it.
  expect(network.sent('POST members/login').at(-1)).toMatchObject({
    mobile: '962790000001',
    password: 'welcome2',
  });
  expect(network.sent(REGISTER)).toHaveLength(1);
});

// What was typed the second time must count, not what the lost try had sent. Another number makes
// account 8. The old number with a new password is refused as taken, and signing in with that
// password fails as well, so the user stays on the screen.
test.each([
  { what: 'number', phone: '0790000002', password: 'welcome2', isTaken: false },
  { what: 'password', phone: '0790000001', password: 'welcome3', isTaken: true },
])('another $what after a lost answer is sent at once', async ({ phone, password, isTaken }) => {
  const taken = refusal(422, 'Mobile Already Registered.');
  network.answer(REGISTER, offline, isTaken ? taken : { member_id: 8, jwt: tokenPair() });
  network.answer('POST members/login', offline, refusal(422, 'Not right'));
  await open(QVMobilePassword, {});
  const submit = async (typed: string) => {
    for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, typed);
    await press('btn_email_login_submit_btn');
  };
  await submit('welcome2');
  await press('alert_action_0');
  await pass(500);
  await fill('mobile_num_field', phone);
  await submit(password);
  // The refusal belongs in the form, so no alert may be open.
  expect(alertText()).toBeUndefined();
  expect(screen.queryByText(t('mobileAlreadyRegistered')) !== null).toBe(isTaken);
  expect(openScreens().at(-1)).toMatchObject(
    isTaken ? { name: 'QVMobilePassword' } : { name: 'QVCompleteProfile', params: { userId: 8 } },
  );
});

// An account without a gender is one whose profile was never completed, so signing up again goes
// on with the profile. With a gender it is finished, and the sign-up counts as refused although
// the password was right.
test.each([
  { gender: null, next: 'QVCompleteProfile' },
  { gender: 'female', next: 'QVMobilePassword' },
])('who signs up again, with an account of the gender $gender, is on $next', async ({ gender, next }) => {
  network.answer(REGISTER, refusal(422, 'Mobile Already Registered.'));
  network.answer('POST members/login', { user: { id: 7, gender, jwt: tokenPair() } });
  await open(QVMobilePassword, {});
  for (const field of screen.getAllByTestId('email_login_pass_txt')) fireEvent.changeText(field, 'welcome2');
  await press('btn_email_login_submit_btn');
  expect(openScreens().at(-1)?.name).toBe(next);
});

test.each([
  {
    what: 'free',
    answer: {},
    next: { name: 'QVCompleteProfile', params: { userId: 7, msisdn: '962 790000002' } },
  },
  {
    what: 'taken',
    answer: refusal(422, 'Mobile Already Registered.'),
    next: { name: 'QVMobileVerify', params: { mobile: '962 790000002', isMerging: true } },
  },
])('a vendor’s user keeps one account, whose other number is $what', async ({ answer, next }) => {
  const jwt = tokenPair();
  network.answer(REGISTER, offline);
  network.answer('POST members/login', offline, { user: { id: 7, jwt } });
  network.answer('PUT members/7', offline, answer);
  await open(QVAccountSureVC, vendorUser);
  // The first round loses the registration and the sign-in. The second finds account 7 by signing
  // in, then loses the request that gives it the new number. The third sends that number again and
  // gets `answer`.
  for (const phone of ['0790000001', '0790000002', '0790000002']) {
    await fill('mobile_num_field', phone);
    await press('btn_continue');
    // A round that leads on opens no alert, so there is nothing to press then.
    if (alertText()) await press('alert_action_0');
    await pass(500);
  }
  expect(openScreens().at(-1)).toMatchObject(next);
  expect(network.sent(REGISTER)).toHaveLength(1);
  expect(network.sent('PUT members/7')).toEqual([{ phone: '962 790000002' }, { phone: '962 790000002' }]);
});

describe('the tokens of an account that still lacks its phone', () => {
  const goBack = async () => {
    act(() => Constants.navigator?.goBack());
    await pass();
  };
  // The tokens are stored before the screen opens, because its user is signed in to account 7
  // already and only the phone is to be added.
  async function addPhone(answer: Parameters<typeof after>[1]) {
    network.answer('PUT members/7', answer);
    await saveJWT(tokenPair());
    await showScreen(QVAccountSureVC, { registeredUserToken: true, registeredUserId: 7, isMerging: true });
    await fill('mobile_num_field', '0790000001');
    await press('btn_continue');
  }

  test('stay once it is added', async () => {
    await addPhone({});
    expect(openScreens()).toEqual([]);
    expect(await getToken()).toBeDefined();
  });

  // The answer takes 500, so the user goes back while the request is still under way. Both tokens
  // must be gone after that, and the answer that then arrives may neither bring them back nor set
  // `loggedUser`.
  test('go when the user backs out, and a late answer signs nobody in', async () => {
    await addPhone(after(500, {}));
    await goBack();
    await pass(500);
    expect([await getToken(), await getRToken()]).toEqual([undefined, undefined]);
    expect(store.getState().loggedUser).toBeNull();
  });
});
