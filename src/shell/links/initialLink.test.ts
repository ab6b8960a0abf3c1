import { extractInstallURL, trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { dynamicLinks } from '#/platform/dynamicLinks';
import { keyValue } from '#/platform/keyValue';
import { takeInitialLink } from './initialLink';

jest.mock('#/core/analytics', () => ({ extractInstallURL: jest.fn(), trackEvent: jest.fn() }));
jest.mock('#/platform/dynamicLinks', () => ({ dynamicLinks: { initial: jest.fn() } }));

async function openBy(url: string | null, edition = 'main') {
  Constants.forcePregnancy = edition === 'pregnancy';
  jest.mocked(dynamicLinks.initial).mockResolvedValue(url);
  jest.useFakeTimers();
  await takeInitialLink();
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  Constants.forcePregnancy = false;
}

afterEach(async () => {
  await keyValue.remove('initialLink');
  await keyValue.remove('referral_code');
});

test('follows the first link of an installation, and keeps no more of it than where it came from', async () => {
  const link = 'https://go.example.com/r/sign-in-code?campaign=spring';
  await openBy(null);
  await openBy(link);
  await openBy('https://go.example.com/other');
  expect(jest.mocked(extractInstallURL).mock.calls).toEqual([[link]]);
  expect(await keyValue.get('initialLink')).toBe('https://go.example.com');
});

test('takes a referral code in the pregnancy edition only', async () => {
  const link = 'https://go.example.com/app?referral_code=MAMA%201&utm=x';
  await openBy(link);
  expect(extractInstallURL).toHaveBeenCalledTimes(1);
  await keyValue.remove('initialLink');
  await openBy(link, 'pregnancy');
  expect(extractInstallURL).toHaveBeenCalledTimes(1);
  expect(await keyValue.get('referral_code')).toBe('MAMA 1');
  expect(trackEvent).toHaveBeenCalledWith('Referral Code Detected', { referral_code: 'MAMA 1' });
});
