/*
 * Checks how an ad place chooses between the service's own banner, the ad network's and nothing,
 * and what it tells the caller in each case. The service's answers are set per test, and the
 * network's banner is a mock that draws nothing but records its props. Links are followed up to
 * the screens that end up open.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { AdBanner as NetworkBanner } from '#/platform/views/ads';
import { openScreens, pass, signIn, tracked } from '#/testing/app';
import { type Answer, network, offline } from '#/testing/network';
import { show } from '#/testing/screen';
import { QVQelvoraMPU } from './QVQelvoraMPU';

jest.mock('#/platform/views/ads', () => ({ AdBanner: jest.fn(() => null) }));

/**
 * These mocks are shared by the tests, so the exact counts below hold only while their calls are
 * cleared in between.
 */
const networkBanner = jest.mocked(NetworkBanner);
const onFailureFN = jest.fn();
const callback = jest.fn();
const subscriber = { canAccessService: true };
const banner = {
  ads_banner_id: 1,
  imageUrl: 'https://www.example.com/1.png',
  link: 'https://www.example.com/1',
};

async function draw(answer: Answer, props: Partial<Parameters<typeof QVQelvoraMPU>[0]> = {}) {
  // The answer has to be in place before the component is shown, since showing it sends the
  // request. Props given by a test come last and override the defaults.
  network.answer('GET banners', answer);
  await show(<QVQelvoraMPU zone_name="zone" callback={callback} onFailureFN={onFailureFN} {...props} />);
}

/**
 * A component that returns null has no children in the rendered tree.
 */
const isDrawn = () => screen.UNSAFE_getByType(QVQelvoraMPU).children.length > 0;

// Guests get banners unfiltered. For a subscriber only an explicit 0 lets one through: undefined
// drops it, which leaves the network, or nothing if the plan is without ads.
test.each([
  { who: 'a guest', loggedUser: null, hide: undefined, shown: 'own' },
  { who: 'a subscriber', loggedUser: subscriber, hide: 0, shown: 'own' },
  { who: 'a subscriber', loggedUser: subscriber, hide: undefined, shown: 'network' },
  {
    who: 'a subscriber without ads',
    loggedUser: { ...subscriber, subscription: { subscriptionPlan: { no_ads: 1 as const } } },
    hide: 1,
    shown: 'nothing',
  },
])('with hide_for_subscribers $hide, $who sees $shown', async ({ loggedUser, hide, shown }) => {
  if (loggedUser) await signIn(loggedUser);
  await draw([{ ...banner, hide_for_subscribers: hide }]);
  expect(screen.queryByRole('link') !== null).toBe(shown === 'own');
  expect(callback.mock.calls).toEqual(shown === 'own' ? [[true]] : []);
  expect(networkBanner).toHaveBeenCalledTimes(shown === 'network' ? 1 : 0);
  // Holds for the plan without ads too: showing nothing there is intended, not a failure.
  expect(onFailureFN).not.toHaveBeenCalled();
});

test('a press tells of the banner and opens its link above the page being read', async () => {
  const link = { redirectAction: 'QVArticleDetailsVC' } as const;
  const exportLink = jest.spyOn(upward, 'exportContentDeepLinking').mockResolvedValue(link);
  const redirect = jest.spyOn(upward, 'handleDeepLinkingRedirect');
  // Stands in for the redirect by opening a second article through the function it is handed.
  redirect.mockImplementation((_, open) => open?.('QVArticleDetailsVC', { contentId: 2 }));
  navigate('QVArticleDetailsVC', { contentId: 1 });
  await draw([banner]);
  fireEvent.press(screen.getByRole('link'));
  await pass();
  expect(tracked('Banner Clicked')).toMatchObject([{ 'Banner Id': 1 }]);
  expect(exportLink).toHaveBeenCalledWith(banner.link, false);
  expect(redirect).toHaveBeenCalledWith(link, expect.any(Function), true, expect.any(Function));
  // Both articles are open, in this order: the link's screen was added above the first and did not
  // replace it.
  expect(openScreens().map(({ params }) => params)).toEqual([{ contentId: 1 }, { contentId: 2 }]);
});

test('reports once that there is nothing to show, also after a request that reached nobody', async () => {
  // A failed request is handled like an empty list of banners. With the network's ads off, nothing
  // is left to show.
  await draw(offline, { disableGoogleAds: true });
  expect(onFailureFN).toHaveBeenCalledTimes(1);
  expect(isDrawn()).toBe(false);
});

test("a failed banner of the network's takes no room and keeps later articles free of ads", async () => {
  // 24 characters plus 500 make 524, over the limit of 499, so the banner gets no address rather
  // than a shortened one.
  const contentMappingUrl = `https://www.example.com/${'a'.repeat(500)}`;
  await draw([], { params: { contentMappingUrl } });
  const { onFail, contentUrl } = networkBanner.mock.lastCall?.[0] ?? {};
  expect(contentUrl).toBeUndefined();
  // Plays the network's failure by calling the prop that the mock received last.
  act(() => onFail?.());
  expect(Constants.showMPU).toBe(false);
  expect(onFailureFN).toHaveBeenCalledTimes(1);
  expect(isDrawn()).toBe(false);
});
