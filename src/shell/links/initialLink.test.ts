import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { dynamicLinks } from '#/platform/vendors/dynamicLinks';
import { pass, speak, tracked } from '#/testing/app';
import { takeInitialLink } from './initialLink';

jest.mock('#/platform/vendors/dynamicLinks', () => ({ dynamicLinks: { initial: jest.fn() } }));

async function openBy(url: string | null) {
  jest.mocked(dynamicLinks.initial).mockResolvedValue(url);
  await takeInitialLink();
  await pass(5000);
}

test('follows the first link of an installation, and keeps no more of it than where it came from', async () => {
  const link = 'https://go.example.com/r/sign-in-code?campaign=spring';
  await openBy(null);
  await openBy(link);
  await openBy('https://go.example.com/other?campaign=autumn');
  expect(tracked('Campaign Tracked')).toMatchObject([{ campaign: 'spring' }]);
  expect(Constants.adjustData.creative).toBe('sign-in-code');
  expect(await keyValue.get('initialLink')).toBe('https://go.example.com');
});

test('takes a referral code in the pregnancy edition only', async () => {
  const link = 'https://go.example.com/app?referral_code=MAMA%201&campaign=spring';
  await openBy(link);
  expect(tracked('Campaign Tracked')).toHaveLength(1);
  expect(await keyValue.get('referral_code')).toBeNull();
  await keyValue.remove('initialLink');
  speak('ar', 'pregnancy');
  await openBy(link);
  expect(tracked('Campaign Tracked')).toHaveLength(1);
  expect(await keyValue.get('referral_code')).toBe('MAMA 1');
  expect(tracked('Referral Code Detected')).toMatchObject([{ referral_code: 'MAMA 1' }]);
});
