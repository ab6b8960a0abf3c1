import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { trackEvent } from '#/core/analytics';
import { getQelvoraMPUAds } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { AdBanner as NetworkBanner } from '#/platform/ads';
import { QVQelvoraMPU } from './QVQelvoraMPU';

jest.mock('#/core/analytics', () => ({ trackEvent: jest.fn() }));
jest.mock('#/core/endpoints', () => ({ getQelvoraMPUAds: jest.fn() }));
jest.mock('#/core/store/store', () => ({ useAppSelector: () => null }));
jest.mock('#/platform/ads', () => ({ AdBanner: jest.fn(() => null) }));

const network = jest.mocked(NetworkBanner);
const onFailureFN = jest.fn();
const callback = jest.fn();
const subscriber = { canAccessService: true };
const banner = {
  ads_banner_id: 1,
  imageUrl: 'https://www.example.com/1.png',
  link: 'https://www.example.com/1',
};

async function draw(data: unknown, props: Partial<Parameters<typeof QVQelvoraMPU>[0]> = {}) {
  jest.mocked(getQelvoraMPUAds).mockResolvedValue({ code: 200, data });
  render(<QVQelvoraMPU zone_name="zone" callback={callback} onFailureFN={onFailureFN} {...props} />);
  await act(async () => {});
}

test.each([
  { who: 'a guest', loggedUser: null, hide: undefined, shown: 'own' },
  { who: 'a subscriber', loggedUser: subscriber, hide: 0, shown: 'own' },
  { who: 'a subscriber', loggedUser: subscriber, hide: undefined, shown: 'network' },
  {
    who: 'a subscriber without ads',
    loggedUser: { ...subscriber, subscription: { subscriptionPlan: { no_ads: 1 } } },
    hide: 1,
    shown: 'nothing',
  },
])('with hide_for_subscribers $hide, $who sees $shown', async ({ loggedUser, hide, shown }) => {
  await draw([{ ...banner, hide_for_subscribers: hide }], { loggedUser });
  expect(screen.queryByRole('link') !== null).toBe(shown === 'own');
  expect(callback.mock.calls).toEqual(shown === 'own' ? [[true]] : []);
  expect(network).toHaveBeenCalledTimes(shown === 'network' ? 1 : 0);
  expect(onFailureFN).not.toHaveBeenCalled();
});

test('a press tells of the banner and follows its link inside the app', async () => {
  const link = { redirectAction: 'QVArticleDetailsVC' } as const;
  const exportLink = jest.spyOn(upward, 'exportContentDeepLinking').mockResolvedValue(link);
  const redirect = jest.spyOn(upward, 'handleDeepLinkingRedirect');
  await draw([banner]);
  await act(async () => fireEvent.press(screen.getByRole('link')));
  expect(trackEvent).toHaveBeenLastCalledWith('Banner Clicked', { 'Banner Id': 1 });
  expect(exportLink).toHaveBeenCalledWith(banner.link);
  expect(redirect).toHaveBeenCalledWith(link, expect.any(Function), true);
});

test('reports once that there is nothing to show, also after a request that reached nobody', async () => {
  await draw({ code: 408 }, { disableGoogleAds: true });
  expect(onFailureFN).toHaveBeenCalledTimes(1);
  expect(screen.toJSON()).toBeNull();
});

test("a failed banner of the network's takes no room and keeps later articles free of ads", async () => {
  const contentMappingUrl = `https://www.example.com/${'a'.repeat(500)}`;
  await draw([], { params: { contentMappingUrl } });
  const { onFail, contentUrl } = network.mock.lastCall?.[0] ?? {};
  expect(contentUrl).toBeUndefined();
  act(() => onFail?.());
  expect(Constants.showMPU).toBe(false);
  expect(onFailureFN).toHaveBeenCalledTimes(1);
  expect(screen.toJSON()).toBeNull();
});
