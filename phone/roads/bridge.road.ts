/*
 * Plays two cases in which the answers of native modules steer the app: whether Google's sign-in
 * is offered, and whether a campaign is recorded. Each runs on one system and is skipped on the
 * other.
 */
import { expect, test } from '../fixture';

test("a phone without Google's services is not offered Google's sign-in", async ({ phone }) => {
  test.skip(phone.os === 'ios');
  const offersGoogle = async () => {
    await phone.start();
    await phone.open('QVAuthMethods');
    // Waits for a button that is there in both cases, so that a missing Google button can't just
    // mean a screen not yet drawn.
    await phone.see('auth_method_facebook_btn');
    return phone.has('auth_method_gmail_btn');
  };
  expect(await offersGoogle()).toBe(true);

  phone.faults.allow(/No Play services/);
  phone.answer('RNGoogleSignin.playServicesAvailable', async () => {
    throw Object.assign(new Error('No Play services'), { code: 'PLAY_SERVICES_NOT_AVAILABLE' });
  });
  expect(await offersGoogle()).toBe(false);
});

test('an iPhone learns the campaign that led to it, once tracking is allowed', async ({ phone }) => {
  test.skip(phone.os === 'android');
  // Both permission calls share this, so once asked, the phone keeps answering granted.
  let answer = { status: 'undetermined', granted: false };
  phone.answer('ExpoTrackingTransparency.getPermissionsAsync', async () => answer);
  phone.answer('ExpoTrackingTransparency.requestPermissionsAsync', async () => {
    answer = { status: 'granted', granted: true };
    return answer;
  });
  // Encoded, so that the inner link's own ? and = stay inside deep_link_id, and campaign=spring
  // arrives whole.
  const link = encodeURIComponent('https://www.example.com/?campaign=spring');
  phone.answer('FBAppLink.fetchDeferredAppLink', async () => `qelvorauser://?deep_link_id=${link}`);

  await phone.start({ language: 'en' });
  await phone.press('Continue');
  const tracked = await phone.until(() =>
    phone.told('CleverTapReact.recordEvent').find(([name]) => name === 'Campaign Tracked'),
  );
  expect(tracked[1]).toMatchObject({ campaign: 'spring' });
});
