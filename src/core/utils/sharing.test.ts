import { getInvitationCoupon } from '#/core/endpoints';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import type { Member } from '#/core/store/types';
import { share } from '#/platform/share';
import { inviteFriend } from './sharing';

jest.mock('#/core/endpoints', () => ({ getInvitationCoupon: jest.fn() }));
jest.mock('#/core/session/session', () => ({ openAuthFlow: jest.fn() }));
jest.mock('#/core/text/translate', () => ({ t: (...words: string[]) => words.join(' ') }));
jest.mock('#/platform/device', () => ({ device: { os: 'android' } }));
jest.mock('#/platform/share', () => ({ share: jest.fn() }));

const coupon = { qvo_member_referral_coupon_id: 5, code: 'A&B' };
const couponLink = 'https://www.example.com/subscribe?coupon_code=A%26B';
const appLink = 'https://go.example.com/app';
const pregnancyLink = 'https://go.example.com/pregnancy';

function signIn(member: Member | null): void {
  Constants.store = { dispatch: jest.fn(), getState: () => ({ loggedUser: member }) } as never;
}

beforeEach(() => {
  Constants.forcePregnancy = false;
  jest.mocked(getInvitationCoupon).mockResolvedValue(coupon);
});

test.each([
  ['a member', { name: 'Lina' }, coupon, `shareTheAppText Lina ${couponLink}`, couponLink],
  ['a member without a name', { name: ' ' }, coupon, `shareTheAppNonLoggedIn ${couponLink}`, couponLink],
  ['a member without a coupon', { name: 'Lina' }, { code: 704 }, `shareTheAppText Lina ${appLink}`, appLink],
])('%s invites friends', async (_, member, reply, message, url) => {
  signIn(member);
  jest.mocked(getInvitationCoupon).mockResolvedValue(reply);
  await inviteFriend();
  expect(share).toHaveBeenCalledWith({ message, url });
});

test('the pregnancy edition shares its own link at once, for guests too', async () => {
  Constants.forcePregnancy = true;
  signIn(null);
  await inviteFriend();
  signIn({ name: 'Lina' });
  await inviteFriend();
  expect(jest.mocked(share).mock.calls).toEqual([
    [{ message: `shareTheAppNonLoggedIn ${pregnancyLink}`, url: pregnancyLink }],
    [{ message: `pisInviteFriend ${pregnancyLink}`, url: pregnancyLink }],
  ]);
  expect(getInvitationCoupon).not.toHaveBeenCalled();
});

test('a guest signs in first, and shares as a member then', async () => {
  jest.useFakeTimers();
  signIn(null);
  await inviteFriend();
  expect(openAuthFlow).toHaveBeenCalled();
  expect(share).not.toHaveBeenCalled();

  signIn({ name: 'Lina' });
  Constants.postLoginAction?.();
  await jest.advanceTimersByTimeAsync(1000);
  expect(share).toHaveBeenCalledWith({ message: `shareTheAppText Lina ${couponLink}`, url: couponLink });
  jest.useRealTimers();
});
