import { memberLoginRedirect } from '#/account/signIn/memberLoginRedirect';
import { events } from '#/core/events';
import { navigate, navigationNavigate, selectTab } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { dynamicLinks } from '#/platform/dynamicLinks';
import { httpFetch } from '#/platform/http';
import { inAppBrowser } from '#/platform/inAppBrowser';
import { keyValue } from '#/platform/keyValue';
import { links } from '#/platform/links';
import { handleNotification } from '#/shell/notifications/handleNotification';
import { handleOpenURL } from './handleOpenURL';

jest.mock('#/core/navigation', () => ({
  navigate: jest.fn(),
  navigationNavigate: jest.fn(),
  selectTab: jest.fn(),
}));
jest.mock('#/account/signIn/memberLoginRedirect', () => ({ memberLoginRedirect: jest.fn() }));
jest.mock('#/shell/notifications/handleNotification', () => ({ handleNotification: jest.fn() }));
jest.mock('#/platform/http', () => ({ httpFetch: jest.fn() }));
jest.mock('#/platform/secureStore', () => ({
  secureStore: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

const navigator = {} as NonNullable<typeof Constants.navigator>;
const { webSiteHost, shortLinkHost } = deployment;
const site = `https://${webSiteHost}`;
const openOutside = jest.spyOn(links, 'open').mockResolvedValue();
const resolve = jest.spyOn(dynamicLinks, 'resolve');

/** What the user sees after the link: the tab and the screen, or the address in the browser. */
function opened(): unknown {
  const [screen] = jest.mocked(navigationNavigate).mock.calls;
  if (screen) return [screen[0], screen[1].name, screen[1].params].filter(Boolean);
  return openOutside.mock.calls[0]?.[0] ?? jest.mocked(navigate).mock.calls[0]?.[0] ?? null;
}

beforeEach(async () => {
  jest.useFakeTimers();
  Constants.navigator = navigator;
  Constants.postLoginAction = null;
  resolve.mockResolvedValue(null);
  jest.mocked(httpFetch).mockImplementation(async (url) => {
    const isTerm = decodeURIComponent(url).includes('مصطلحات');
    const parsed_url = { content_type: 'Term', content_id: 12 };
    return new Response(JSON.stringify(isTerm ? { parsed_url } : {}), { status: isTerm ? 200 : 404 });
  });
  for (const key of await keyValue.getAllKeys()) await keyValue.remove(key);
});
afterEach(() => {
  Constants.forcePregnancy = false;
});

const menu = 'QVMenuTab';
const offer = { autoOpenSubscribe: true };

test.each([
  ['qelvoraUser://?deepLinkTarget=openSubscribe', [menu, 'QVSubscriptionInfoVC', offer]],
  ['qelvoraUser://?deepLinkTarget=QVBookingList', [menu, 'QVBookingList']],
  ['qelvoraUser://?deepLinkTarget=QVNewChat', null],
  [
    `${site}/subscription?id=4&from=medical-consultation`,
    [menu, 'QVSubscriptionInfoVC', { ...offer, redirectPlanID: '4' }],
  ],
  [
    `${site}/subscribe/receipt/9`,
    [menu, 'QVSubscriptionInfoVC', { autoOpenDetails: true, autoOpenSubscribe: false }],
  ],
  [
    `${site}/medical-consultation/x?id=3001&redirect_to=drugs`,
    [menu, 'QVConsultationDetails', { consultationId: '3001', redirect_to: 'drugs' }],
  ],
  [`${site}/medical-consultation/x`, null],
  [`${site}/r/SECRET`, null],
  [
    `${site}/amp/${encodeURI('مقالات-طبية')}/12/345-0345`,
    [menu, 'QVArticleDetailsVC', { contentId: '345', contentType: 'article' }],
  ],
  [`qelvoraUser://${site}/${encodeURI('اسئلة-طبية')}/7`, [menu, 'QVNewQuestionDetails', { contentId: '7' }]],
  [`${site}/${encodeURI('اسئلة-طبية/اسأل-قلفورا')}`, 'QVAuthLandingPage'],
  [`${site}/${encodeURI('مصطلحات-طبية')}/12`, [menu, 'QVTermDetailsVC', { termId: 12 }]],
  [`${site}/about?to=a%26b`, [menu, 'QVWebView', { url: `${site}/about?to=a%26b` }]],
  [`https://evil.example/${webSiteHost}`, `https://evil.example/${webSiteHost}`],
  [`${site}?utm=1`, null],
  ['qelvoraUser://hello', null],
])('for a member, %s opens %j', async (url, target) => {
  await keyValue.set('memberMobile', '{"phone":"1"}');
  await handleOpenURL({ url });
  await jest.advanceTimersByTimeAsync(0);
  expect(opened()).toEqual(target);
});

test.each([
  ['qelvoraUser://?deepLinkTarget=QVBookingList', 0, [menu, 'QVBookingList']],
  [`${site}/subscribe?id=2`, 2500, [menu, 'QVSubscriptionInfoVC', { ...offer, redirectPlanID: '2' }]],
])('a guest signs in first, and %s opens %i ms later', async (url, delay, target) => {
  await handleOpenURL({ url });
  expect(opened()).toBe('QVAuthLandingPage');
  Constants.postLoginAction?.();
  await jest.advanceTimersByTimeAsync(delay);
  expect(opened()).toEqual(target);
});

test('the subscription takes the coupon of its link along', async () => {
  await handleOpenURL({ url: `${site}/subscribe?coupon_code=A%2B1&package_name=family` }, {});
  expect([Constants.tempCoupon, Constants.filterPackageName]).toEqual(['A+1', 'family']);
});

const call = { redirect_to: 'voipCall', consultationId: 3001, question: 'صداع 100%' };
const base64 = Buffer.from(JSON.stringify(call)).toString('base64');

test.each([
  ['voipAccept', base64, 'callkit'],
  ['voipAccept', encodeURIComponent(base64), 'callkit'],
  ['voipCall', JSON.stringify(call), 'background'],
  ['alarmAction', encodeURIComponent(JSON.stringify(call)), 'background'],
  ['voipCall', '{"redirect_to"', null],
])('the link %s hands the record %s over', async (mark, data, source) => {
  const onAccepted = jest.fn();
  const end = events.on('voipCallAccepted', onAccepted);
  await handleOpenURL({ url: `qelvoraUser://${mark}?data=${data}` });
  end();
  expect(jest.mocked(handleNotification).mock.calls).toEqual(source ? [[{ ...call, source }]] : []);

  const isAccepted = source === 'callkit';
  expect(onAccepted).toHaveBeenCalledTimes(isAccepted ? 1 : 0);
  const accepted = JSON.parse((await keyValue.get('voipCallAccepted')) ?? 'null');
  expect(accepted).toEqual(isAccepted ? { consultationId: 3001, startTime: Date.now() } : null);
});

test('the pregnancy edition takes over what the main edition hands it', async () => {
  Constants.forcePregnancy = true;
  const text = 'accessTokenX.XnullY.Yphr_idX.X7Y.YredirectToX.Xbaby_sizeY.YtitleX.Xراحة 100%';
  const record = { phr_id: '7', redirectTo: 'baby_size', title: 'راحة 100%' };
  for (const data of [text, encodeURI(text)]) {
    await handleOpenURL({ url: `pemoland://appredirectFromUserApp/data=${data}` });
    expect(handleNotification).toHaveBeenLastCalledWith(record);
  }
});

test.each([
  [1200, 1],
  [2000, 0],
])('a link that comes %i ms before the first screen opens %i time(s)', async (delay, times) => {
  Constants.navigator = null;
  handleOpenURL({ url: `${site}/consultation/ask-question` }, {});
  await jest.advanceTimersByTimeAsync(delay);
  Constants.navigator = navigator;
  await jest.advanceTimersByTimeAsync(5000);
  expect(selectTab).toHaveBeenCalledTimes(times);
});

test('a short link opens what stands behind it, and nothing while nobody answers', async () => {
  const url = `https://${shortLinkHost}/x`;
  resolve.mockResolvedValue(`${site}/medical-consultation?id=5`);
  await handleOpenURL({ url }, {});
  expect(opened()).toEqual([menu, 'QVConsultationDetails', { consultationId: '5', redirect_to: null }]);

  jest.clearAllMocks();
  resolve.mockRejectedValue(new TypeError('Network request failed'));
  await handleOpenURL({ url }, {});
  expect(opened()).toBeNull();
});

test('the assistant’s page also opens in the browser over the app, or once in the phone’s own', async () => {
  const url = `${site}/zuvo`;
  const openOver = jest.spyOn(inAppBrowser, 'open').mockResolvedValue();
  const isAvailable = jest.spyOn(inAppBrowser, 'isAvailable').mockResolvedValue(true);
  const open = async () => {
    await handleOpenURL({ url }, {});
    await jest.advanceTimersByTimeAsync(0);
  };
  await open();
  expect(openOver).toHaveBeenCalledWith(url);
  expect(opened()).toEqual([menu, 'QVWebView', { url }]);

  isAvailable.mockResolvedValue(false);
  await open();
  await open();
  expect(openOutside.mock.calls).toEqual([[url]]);
});

describe('a magic link', () => {
  const followUp = '/medical-consultation/doctor-recommendations?id=5&redirect_to=labs';
  const answer = (data: object) =>
    jest.mocked(httpFetch).mockResolvedValue(new Response(JSON.stringify(data), { status: 200 }));

  test.each([
    ['chat', '/x?body=صداع', '@consultationRedirect', { medium: 'Chat', questionBody: 'صداع' }],
    ['gsm', '/x', '@consultationRedirect', { medium: 'GSM' }],
    ['phr_selection', '/x', '@consultationRedirect', { phr_selection: true }],
    ['login', '/x?id=5&attachment_id=6', 'FollowUpAutoLogin', { consultationId: '5', attachmentId: '6' }],
    ['login', followUp, 'FollowUpAutoLogin', { consultationId: '5', redirect_to: 'labs' }],
    ['login', '/consultation/new-consultation', '@consultationRedirect', { showConsultationMediums: true }],
  ])(
    'for %s with %s leaves %s for the home screen and signs in',
    async (action, redirect_url, key, target) => {
      answer({ member: { id: 1 }, auth_key: 'KEY', action, redirect_url, jwt: { accessToken: 'A' } });
      await handleOpenURL({ url: `${site}/r/HASH?x=1` });
      await jest.advanceTimersByTimeAsync(0);
      expect(jest.mocked(httpFetch).mock.calls[0]?.[0]).toMatch(/members\/take-short-link\/HASH$/);
      expect(JSON.parse((await keyValue.get(key)) ?? 'null')).toEqual(target);
      expect(memberLoginRedirect).toHaveBeenCalledWith(
        expect.objectContaining({ method: 'Magic Link', accessToken: 'KEY', autoLoginRedirect: true }),
        expect.objectContaining({ id: 1, jwt: { accessToken: 'A' } }),
      );
    },
  );

  test('keeps its campaign beside what the install left', async () => {
    await keyValue.set('ADJUST_VALUES', '{"network":"n","campaign":"old"}');
    answer({ member: {}, redirect_url: `${site}/?campaign=spring`, action: 'subscribe' });
    await handleOpenURL({ url: `${site}/r/HASH` });
    await jest.advanceTimersByTimeAsync(0);
    const stored = JSON.parse((await keyValue.get('ADJUST_VALUES')) ?? '');
    expect(stored).toEqual({ network: 'n', campaign: 'spring', install_campaign: 'spring' });
    expect(await keyValue.get('subscriptionRedirect')).toBe(`${site}/?campaign=spring`);
  });

  test('that the service does not know signs nobody in', async () => {
    answer({});
    await handleOpenURL({ url: `${site}/r/HASH` });
    await jest.advanceTimersByTimeAsync(0);
    expect(memberLoginRedirect).not.toHaveBeenCalled();
  });
});
