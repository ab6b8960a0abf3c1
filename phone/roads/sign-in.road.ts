/*
 * Plays signing in, locking and signing out on a phone and a service whose answers the tests set.
 * A test opens a screen and presses buttons, then judges by what the service was sent, what the
 * native modules were told and what the screen shows. Answers have to be in place before the press
 * that needs them, so they come before `signInBy`, which starts the app and presses in one go.
 */
import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';

async function signInBy(phone: Phone, method: string): Promise<object | undefined> {
  await phone.start({ language: 'en' });
  await phone.open('QVAuthMethods');
  await phone.press(`auth_method_${method}_btn`);
  // The request leaves some time after the press, so this waits for it. `until` hands back what
  // its callback found, here the first login request.
  return (await phone.until(() => phone.service.sent('POST members/login')[0])).body;
}

// A button and the service may name the same vendor differently: `auth_method_gmail_btn` has to
// send `login_method: 'google'`, and with khaled chosen the token `google-khaled`.
for (const [method, vendor] of [
  ['gmail', 'google'],
  ['facebook', 'facebook'],
  ['apple', 'apple'],
] as const) {
  test(`an account of ${vendor}`, async ({ phone }) => {
    test.skip(vendor === 'apple' && phone.os === 'android');
    phone.service.phone.chooseAccount('khaled');
    expect(await signInBy(phone, method)).toEqual({ login_method: vendor, access_token: `${vendor}-khaled` });
    await phone.seeNo(`auth_method_${method}_btn`);
  });
}

test('who presses a vendor without a line hears why nothing happens, and who closes its dialog nothing', async ({
  phone,
}) => {
  // Each system has its own vendor, native call and pair of codes. The first code must bring up
  // the message, the second must not.
  const [method, ask, failure, cancelled] =
    phone.os === 'ios'
      ? ['apple', 'ExpoAppleAuthentication.requestAsync', 'ERR_REQUEST_FAILED', 'ERR_REQUEST_CANCELED']
      : ['gmail', 'RNGoogleSignin.signIn', '7', '12501'];
  phone.faults.allow(/Ended/);
  const end = (code: string) =>
    phone.answer(ask, async () => {
      throw Object.assign(new Error('Ended'), { code });
    });
  await phone.start({ language: 'en' });
  await phone.open('QVAuthMethods');
  end(failure);
  await phone.press(`auth_method_${method}_btn`);
  await phone.see(/did not work/);
  // The first message has to be gone, or the last check would find it and not one from the second
  // press.
  await phone.press('OK');
  end(cancelled);
  await phone.press(`auth_method_${method}_btn`);
  // An absence proves something only after a message has had time to appear.
  await phone.pass(1000);
  await phone.seeNo(/did not work/);
});

test("Facebook's limited login, on an iPhone that refuses tracking", async ({ phone }) => {
  test.skip(phone.os === 'android');
  // A token has three parts joined by dots, and the claims are the middle one.
  const claims = Buffer.from(JSON.stringify({ sub: '7', email: 'khaled@example.com' })).toString('base64url');
  const authenticationToken = `e30.${claims}.signature`;
  phone.answer('ExpoTrackingTransparency.getPermissionsAsync', async () => ({ status: 'denied' }));
  phone.answer('FBAuthenticationToken.getAuthenticationToken', (tell) => tell({ authenticationToken }));

  expect(await signInBy(phone, 'facebook')).toMatchObject({ access_token: authenticationToken });
  expect(phone.told('FBLoginManager.logInWithPermissions')[0]).toContain('limited');
});

test("neither the clinic's page, nor one of a payment, nor a logout leaves cookies, and the messages go too", async ({
  phone,
}) => {
  // The count runs on through the whole test, so each step waits for one more: 0 with the clinic's
  // page open, 1 after the payment page is opened, 2 after the home page and 3 after the logout.
  const clearedCookies = () => phone.told('Networking.clearCookies').length;
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVWebView', {
    url: 'https://www.example.com/member/appointment-force-login?id=2005',
    isBooking: true,
  });
  expect(clearedCookies()).toBe(0);
  await phone.open('QV3DSecurePaymentVC', { webViewUrl: 'https://www.example.com/payment', planId: 1 });
  await phone.until(() => clearedCookies() === 1);
  await phone.open('HomePage');
  await phone.until(() => clearedCookies() === 2);

  phone.exportsOf('src/core/session/tokens.ts').logoutFunction();
  await phone.until(() => clearedCookies() === 3);
  await phone.until(() => phone.told('NativeRNFBTurboApp.preferencesClearAll').length);
});

test('the lock closes after a long sleep, though the clock was set back by as much', async ({ phone }) => {
  test.skip(phone.os === 'ios');
  phone.service.phone.answers['biometrics/check'] = 'dismissed';
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVAuthOptionsSettings');
  await phone.press('Fingerprint Login');
  // Only the answer of `TimeSinceStart.now` is moved on; `phone.clock` is not touched here. An
  // absence of 4 minutes answers `now + 240_000` and leaves the lock open, one of 60 answers `now
  // + 3_600_000` and closes it. Each call counts from `phone.clock` again, not from the answer
  // before.
  const lookAway = async (minutes: number) => {
    await phone.emit('appStateDidChange', { app_state: 'background' });
    const { now } = phone.clock;
    phone.answer('TimeSinceStart.now', () => now + minutes * 60_000);
    await phone.emit('appStateDidChange', { app_state: 'active' });
  };
  await lookAway(4);
  expect(phone.has('btn_verifyToLogin')).toBe(false);
  await lookAway(60);
  await phone.see('btn_verifyToLogin');
});
