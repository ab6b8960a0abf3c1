import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { share } from '#/platform/links/share';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { network, status } from '#/testing/network';
import { inviteFriend } from './sharing';

jest.mock('#/platform/links/share', () => ({ share: jest.fn() }));

jest.replaceProperty(device, 'os', 'android');

const coupon = { qvo_member_referral_coupon_id: 5, code: 'A&B' };
const couponLink = 'https://www.example.com/subscribe?coupon_code=A%26B';
const appLink = 'https://go.example.com/app';
const pregnancyLink = 'https://go.example.com/pregnancy';

const COUPON = 'GET members/referral-coupon';

test.each([
  ['a member', 'Lina', coupon, t('shareTheAppText', 'Lina', couponLink), couponLink],
  ['a member without a name', ' ', coupon, t('shareTheAppNonLoggedIn', couponLink), couponLink],
  ['a member without a coupon', 'Lina', status(404), t('shareTheAppText', 'Lina', appLink), appLink],
])('%s invites friends', async (_, name, reply, message, url) => {
  await signIn({ name });
  network.answer(COUPON, reply);
  await inviteFriend();
  expect(share).toHaveBeenCalledWith({ message, url });
});

test('the pregnancy edition shares its own link at once, for guests too', async () => {
  speak('ar', 'pregnancy');
  await inviteFriend();
  await signIn({ name: 'Lina' });
  await inviteFriend();
  expect(jest.mocked(share).mock.calls).toEqual([
    [{ message: t('shareTheAppNonLoggedIn', pregnancyLink), url: pregnancyLink }],
    [{ message: t('pisInviteFriend', pregnancyLink), url: pregnancyLink }],
  ]);
  expect(network.requests).toEqual([]);
});

test('a guest signs in first, and shares as a member then', async () => {
  await inviteFriend();
  expect(openScreens()).toEqual([{ name: 'QVAuthLandingPage' }]);
  expect(share).not.toHaveBeenCalled();

  await signIn({ name: 'Lina' });
  network.answer(COUPON, coupon);
  Constants.postLoginAction?.();
  await pass(1000);
  expect(share).toHaveBeenCalledWith({ message: t('shareTheAppText', 'Lina', couponLink), url: couponLink });
});
