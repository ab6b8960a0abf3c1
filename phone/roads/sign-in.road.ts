import { expect, test } from '../fixture';
import type { Phone } from '../rig/phone';

async function signInBy(phone: Phone, method: string): Promise<object | undefined> {
  await phone.start({ language: 'en' });
  await phone.open('QVAuthMethods');
  await phone.press(`auth_method_${method}_btn`);
  return (await phone.until(() => phone.service.sent('POST members/login')[0])).body;
}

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

test("Facebook's limited login, on an iPhone that refuses tracking", async ({ phone }) => {
  test.skip(phone.os === 'android');
  const claims = Buffer.from(JSON.stringify({ sub: '7', email: 'khaled@example.com' })).toString('base64url');
  const authenticationToken = `e30.${claims}.signature`;
  phone.answer('ExpoTrackingTransparency.getPermissionsAsync', async () => ({ status: 'denied' }));
  phone.answer('FBAuthenticationToken.getAuthenticationToken', (tell) => tell({ authenticationToken }));

  expect(await signInBy(phone, 'facebook')).toMatchObject({ access_token: authenticationToken });
  expect(phone.told('FBLoginManager.logInWithPermissions')[0]).toContain('limited');
});
