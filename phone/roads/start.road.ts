/*
 * Starts the app with different languages, editions and vendor's files, and checks what outlives a
 * start. Where a test starts twice, the first run leaves something behind, a chosen language or a
 * signed-in member, and the second is given no language and must find it. The records of requests
 * and native calls run on across both, so a count of one also shows that the second start added
 * none.
 */
import { expect, test } from '../fixture';

const isArabic = (texts: string[]) => texts.includes('الرئيسية');

test("the first start is in the phone's language, and later ones in the user's", async ({ phone }) => {
  await phone.start({ language: 'ar' });
  expect(isArabic(phone.texts())).toBe(true);

  await phone.open('QVChangeLanguageVC');
  await phone.press('الإنجليزية');
  await phone.see('Home');

  await phone.start();
  await phone.see('Home');
  // The one reload belongs to the change of language; the second start must do without.
  expect(phone.told('expo.reloadAppAsync')).toHaveLength(1);
});

test('on an English phone only the pregnancy edition speaks Arabic', async ({ phone }) => {
  await phone.start({ edition: 'pregnancy', language: 'en' });
  await phone.see('tabbarItem1');
  // Looks for three Latin letters in a row, so a short unit such as "mg" may stay. The commas that
  // `join` puts between texts keep "ab" and "c" from counting as one run.
  expect(phone.texts().join()).not.toMatch(/[a-z]{3}/i);
  expect(phone.told('expo.reloadAppAsync')).toEqual([]);
});

test('a member is still signed in at the next start', async ({ phone }) => {
  await phone.start();
  await phone.signInAs('sara');
  await phone.pass(2000);

  await phone.start();
  await phone.press('tabbaritem_4');
  await phone.see('sara@example.com');
  expect(phone.service.sent('POST members/login')).toHaveLength(1);
});

test("with the vendor's files, its settings and texts are used and its push token is registered", async ({
  phone,
}) => {
  const { answers } = phone.service.phone;
  answers['remote-configuration'] = { VERIFICATION_DIGITS_COUNT: '5' };
  answers['text-table/userApp'] = { rateApp: { ar: 'مع السلامة', en: 'Farewell' } };
  answers['push-token'] = 'token-of-this-phone';
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');

  await phone.press('tabbaritem_4');
  await phone.see('Farewell');
  // The setting arrives as the text '5' and must have become a number, since `toBe` does not
  // convert.
  expect(phone.exportsOf('src/core/settings/constants.ts').Constants.VERIFICATION_DIGITS_COUNT).toBe(5);
  await phone.until(() => JSON.stringify(phone.service.requests).includes('token-of-this-phone'));
});

test('without them a member signs in and out, and none of its services is asked', async ({ phone }) => {
  await phone.start({ language: 'en', hasVendorFiles: false });
  await phone.signInAs('sara');
  await phone.pass(15_000);
  await phone.press('tabbaritem_4');
  await phone.press('Settings');
  await phone.press(/^log ?out$/i);
  await phone.press('alert_action_0');
  await phone.seeNo('sara@example.com');

  // The lookahead leaves out names that go on with `App`, so calls to `NativeRNFBTurboApp` are
  // allowed and those to other modules with this beginning are not.
  const asked = phone.calls.filter(({ half }) => /^NativeRNFBTurbo(?!App)/.test(half));
  expect(asked).toEqual([]);
});
