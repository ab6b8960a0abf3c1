/*
 * Follows links the way the phone or an article hands them over, and checks what the user ends up
 * with. The browsers and the short-link resolver are spies and the service's answers are set per
 * test, so an address that leaves the app is only recorded. Most cases go through `follow` and
 * then compare `opened()`, which reads the top screen or else the first address sent outside. The
 * magic-link cases also answer the question on screen and look into storage and the store.
 */
import { act } from '@testing-library/react-native';
import { openContentLink } from '#/content/shared/openContentLink';
import { goBack, navigate } from '#/core/navigation';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { updateUserInfo } from '#/core/store/actions';
import { inAppBrowser } from '#/platform/links/inAppBrowser';
import { links } from '#/platform/links/links';
import { keyValue } from '#/platform/storage/keyValue';
import { dynamicLinks } from '#/platform/vendors/dynamicLinks';
import { fillUpward } from '#/shell/start/fillUpward';
import { openScreens, pass, signIn, store, tokenPair } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { handleOpenURL } from './handleOpenURL';

const { webSiteHost, shortLinkHost } = deployment;
const site = `https://${webSiteHost}`;
/**
 * `opened()` reads the first recorded call of this spy, so the address must pass through
 * `links.open` to be seen.
 */
const openOutside = jest.spyOn(links, 'open').mockResolvedValue();
const openOver = jest.spyOn(inAppBrowser, 'open').mockResolvedValue();
const hasBrowserOver = jest.spyOn(inAppBrowser, 'isAvailable');
const resolve = jest.spyOn(dynamicLinks, 'resolve');

/**
 * The handler starts some work without waiting for it, such as asking the service what a page
 * shows. `pass` lets that finish before anything is compared.
 */
async function follow(url: string): Promise<void> {
  await handleOpenURL({ url });
  await pass();
}

/** What the user sees after the link: the screen, or the address in the phone's browser. */
function opened(): unknown {
  // A screen hides an address that also went outside. `filter(Boolean)` drops absent params, so
  // such a screen gives a list of one, as in `['QVBookingList']`.
  const screen = openScreens().at(-1);
  return screen ? [screen.name, screen.params].filter(Boolean) : (openOutside.mock.calls[0]?.[0] ?? null);
}

beforeEach(() => {
  // With null the resolver knows no target, and a link on the short host is then followed as it
  // stands.
  resolve.mockResolvedValue(null);
  hasBrowserOver.mockResolvedValue(true);
  // The service goes by the path, whatever the host.
  network.answer('GET content-urls/parse', ({ data }) => {
    // The link arrives decoded, so the Arabic word matches directly. The calculator answer has no
    // id, which leaves the app without a screen of its own: the same path then opens the web view
    // for the own site and the phone's browser for another.
    const link = String(data?.link);
    if (link.includes('مصطلحات')) return { parsed_url: { content_type: 'Term', content_id: 12 } };
    return link.includes('calculator') ? { parsed_url: { content_type: 'medical_calculator' } } : status(404);
  });
});

// The last address contains `http` without being a web address, and must open nothing. The sign-in
// path of a foreign site must not open over the app.
test.each([
  [`${site}/${encodeURI('مصطلحات-طبية')}/12`, ['QVTermDetailsVC', { termId: 12 }]],
  [`${site}/about`, ['QVWebView', { url: `${site}/about` }]],
  ['https://evil.example/member/login', 'https://evil.example/member/login'],
  ['data:text/html,<a href="http://evil.example">', null],
])('in an article, %s opens %j', async (link, target) => {
  fillUpward();
  await openContentLink(null, link);
  await pass();
  expect(opened()).toEqual(target);
  expect(openOver).not.toHaveBeenCalled();
});

// Two ways in which a late answer could open a screen that nobody wants any more.
test('a link that is slow and pressed again opens one page, and none over where the reader has gone on to', async () => {
  fillUpward();
  // The answer takes 3000 ms, so the second press, 1000 ms after the first, still finds the first
  // one unanswered.
  network.answer(
    'GET content-urls/parse',
    after(3000, { parsed_url: { content_type: 'Term', content_id: 12 } }),
  );
  const read = () => navigate('QVArticleDetailsVC', { contentId: 1 });
  const pressLink = () => void openContentLink(null, `${site}/${encodeURI('مصطلحات-طبية')}/12`);
  read();
  pressLink();
  await pass(1000);
  pressLink();
  await pass(5000);
  expect(openScreens().map(({ name }) => name)).toEqual(['QVArticleDetailsVC', 'QVTermDetailsVC']);

  // The empty list at the end relies on `navigate` going back to the article that is already open,
  // so that a single `goBack` closes it. The answer then arrives with no reader left.
  read();
  pressLink();
  await pass(1000);
  goBack();
  await pass(5000);
  expect(openScreens()).toEqual([]);
});

const offer = { autoOpenSubscribe: true };

// In the `/amp/` row the numbers are 12, 345 and 0345; the greatest wins and of equals the first
// stays, so the id is 345. The question link without a number falls through to the free-question
// row. `%26` stays escaped, since decoding it would split the value in two. `%5C` becomes a
// backslash, and the address must then count as foreign. The own host inside another site's path
// does not make that site the own one.
test.each([
  ['qelvoraUser://?deepLinkTarget=openSubscribe', ['QVSubscriptionInfoVC', offer]],
  ['qelvoraUser://?deepLinkTarget=QVBookingList', ['QVBookingList']],
  ['qelvoraUser://?deepLinkTarget=QVNewChat', null],
  [
    `${site}/subscription?id=4&from=medical-consultation`,
    ['QVSubscriptionInfoVC', { ...offer, redirectPlanID: '4' }],
  ],
  [
    `${site}/subscribe/receipt/9`,
    ['QVSubscriptionInfoVC', { autoOpenDetails: true, autoOpenSubscribe: false }],
  ],
  [
    `${site}/medical-consultation/x?id=3001&redirect_to=drugs`,
    ['QVConsultationDetails', { consultationId: '3001', redirect_to: 'drugs' }],
  ],
  [`${site}/medical-consultation/x`, null],
  [`${site}/r/SECRET`, null],
  [
    `${site}/amp/${encodeURI('مقالات-طبية')}/12/345-0345`,
    ['QVArticleDetailsVC', { contentId: '345', contentType: 'article' }],
  ],
  [`qelvoraUser://${site}/${encodeURI('اسئلة-طبية')}/7`, ['QVNewQuestionDetails', { contentId: '7' }]],
  [`${site}/${encodeURI('اسئلة-طبية/اسأل-قلفورا')}`, ['QVAskFreeQuestion']],
  [`${site}/${encodeURI('مصطلحات-طبية')}/12`, ['QVTermDetailsVC', { termId: 12 }]],
  [`${site}/about?to=a%26b`, ['QVWebView', { url: `${site}/about?to=a%26b` }]],
  [`https://evil.example/${webSiteHost}`, `https://evil.example/${webSiteHost}`],
  [`${site}?utm=1`, null],
  ['qelvoraUser://hello', null],
  [`${site}/calculator`, ['QVWebView', { url: `${site}/calculator` }]],
  ['https://evil.example/calculator', 'https://evil.example/calculator'],
  ['https://evil.example/member/login?Noapp', 'https://evil.example/member/login?Noapp'],
  [`${site}%5C@evil.example/`, `${site}\\@evil.example/`],
  ['qelvoraUser://otherapp://pay?back=http', null],
  ['qelvoraUser://tel:911;zuvo;http', null],
])('for a member, %s opens %j', async (url, target) => {
  await signIn();
  await follow(url);
  expect(opened()).toEqual(target);
  // Even foreign addresses with `member/login` or `zuvo` in them must stay out of the browser over
  // the app.
  expect(openOver).not.toHaveBeenCalled();
});

// The subscription asks `signInFirst` for a delay and the named screen does not, hence 2500 ms
// against 0.
test.each([
  ['qelvoraUser://?deepLinkTarget=QVBookingList', 0, ['QVBookingList']],
  [`${site}/subscribe?id=2`, 2500, ['QVSubscriptionInfoVC', { ...offer, redirectPlanID: '2' }]],
])('a guest signs in first, and %s opens %i ms later', async (url, delay, target) => {
  await follow(url);
  expect(opened()).toEqual(['QVAuthLandingPage']);
  // Stands in for a finished sign-in, by running the action that was left for it.
  Constants.postLoginAction?.();
  await pass(delay);
  expect(opened()).toEqual(target);
});

// No one is signed in here: both values must be kept before the sign-in, and `%2B` must come back
// as a plus.
test('the subscription takes the coupon of its link along', async () => {
  await follow(`${site}/subscribe?coupon_code=A%2B1&package_name=family`);
  expect([Constants.tempCoupon, Constants.filterPackageName]).toEqual(['A+1', 'family']);
});

test('a short link opens nothing while nobody answers, and else what stands behind it', async () => {
  await signIn();
  const url = `https://${shortLinkHost}/x`;
  // The rejection has to end inside `handleOpenURL`, or `follow` itself would fail.
  resolve.mockRejectedValue(new TypeError('Network request failed'));
  await follow(url);
  expect(opened()).toBeNull();

  resolve.mockResolvedValue(`${site}/medical-consultation?id=5`);
  await follow(url);
  expect(opened()).toEqual(['QVConsultationDetails', { consultationId: '5', redirect_to: null }]);
});

// The page opens twice on purpose: over the app, and as a web view within it.
test('the assistant’s page also opens in the browser over the app, or once in the phone’s own', async () => {
  const url = `${site}/zuvo`;
  await follow(url);
  expect(openOver).toHaveBeenCalledWith(url);
  expect(opened()).toEqual(['QVWebView', { url }]);

  // The first call sets `Constants.disableInfiteLoppWithBrwoser`, which stops the second from
  // going outside again.
  hasBrowserOver.mockResolvedValue(false);
  await follow(url);
  await follow(url);
  expect(openOutside.mock.calls).toEqual([[url]]);
});

describe('a magic link', () => {
  beforeEach(() => show());

  const followUp = '/medical-consultation/doctor-recommendations?id=5&redirect_to=labs';
  // Answers for this hash only, so a link whose id is cut out wrongly, say with `?x=1` still
  // attached, gets no member.
  const answer = (data: object) => network.answer('PUT members/take-short-link/HASH', data);

  // The first three rows are decided by the action alone. The `login` rows are decided by what the
  // address contains.
  test.each([
    ['chat', '/x?body=صداع', '@consultationRedirect', { medium: 'Chat', questionBody: 'صداع' }],
    ['gsm', '/x', '@consultationRedirect', { medium: 'GSM' }],
    ['phr_selection', '/x', '@consultationRedirect', { phr_selection: true }],
    ['login', '/x?id=5&attachment_id=6', 'FollowUpAutoLogin', { consultationId: '5', attachmentId: '6' }],
    ['login', followUp, 'FollowUpAutoLogin', { consultationId: '5', redirect_to: 'labs' }],
    ['login', '/consultation/new-consultation', '@consultationRedirect', { showConsultationMediums: true }],
  ] as const)(
    'for %s with %s leaves %s for the home screen and signs in',
    async (action, redirect_url, key, target) => {
      answer({ member: { id: 1, name: 'Amal' }, auth_key: 'KEY', action, redirect_url, jwt: tokenPair() });
      network.answer('GET members/current-info', { member_id: 1 });
      await follow(`${site}/r/HASH?x=1`);
      // Before the user agrees, neither the target nor a token may be stored.
      expect([await keyValue.get(key), await getToken()]).toEqual([null, undefined]);
      await press('Yes');
      expect(JSON.parse((await keyValue.get(key)) ?? 'null')).toEqual(target);
      expect(store.getState().loggedUser?.userId).toBe(1);
    },
  );

  test('keeps its campaign beside what the install left', async () => {
    await keyValue.set('ADJUST_VALUES', '{"network":"n","campaign":"old"}');
    // Line breaks and a right-to-left override in the name could push the real question out of
    // sight or reorder it.
    const member = { name: `Guest\n\u202E${'\n'.repeat(40)}No`, phone: { msisdn: '962790000001' } };
    answer({ member, redirect_url: `${site}/?campaign=spring`, action: 'subscribe', jwt: tokenPair() });
    network.answer('GET members/current-info', { member_id: 1 });
    await follow(`${site}/r/HASH`);
    // The name is folded into one line, and of the number only the last four digits show, between
    // left-to-right marks.
    expect(alertText()).toContain('Continue as Guest No \u200E…0001\u200E?');
    await press('Yes');
    const stored = JSON.parse((await keyValue.get('ADJUST_VALUES')) ?? '');
    // Values from the install stay, `old` gives way, and `install_campaign` is added because an
    // entry existed already.
    expect(stored).toEqual({ network: 'n', campaign: 'spring', install_campaign: 'spring' });
    // This entry holds the plain address, not JSON.
    expect(await keyValue.get('subscriptionRedirect')).toBe(`${site}/?campaign=spring`);
  });

  test('signs nobody in over a member who has come while it asked', async () => {
    answer({ member: { id: 1, name: 'Amal' }, action: 'login', redirect_url: '/x?id=5', jwt: tokenPair() });
    await follow(`${site}/r/HASH`);
    // Member 8 arrives while the question for member 1 is still open, so the later Yes must change
    // nothing.
    await act(async () => void store.dispatch(updateUserInfo({ userId: 8, member_id: 8 })));
    await press('Yes');
    expect(store.getState().loggedUser?.userId).toBe(8);
    // A target left behind would open member 1's consultation for member 8.
    expect(await keyValue.get('FollowUpAutoLogin')).toBeNull();
  });

  test('that the service does not know signs nobody in', async () => {
    // An answer without a member stops the link before any question is asked.
    answer({});
    await follow(`${site}/r/HASH`);
    expect(store.getState().loggedUser).toBeNull();
  });
});
