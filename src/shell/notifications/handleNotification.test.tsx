import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { navigate, navigationReset, stackRoutes } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { loginUser, updatePregnancyHomePage } from '#/core/store/actions';
import { type AppStore, initReduxStore } from '#/core/store/store';
import type { Member } from '#/core/store/types';
import { bootstrap } from '#/core/theme/theme';
import { engagement } from '#/platform/engagement';
import { keyValue } from '#/platform/keyValue';
import { links } from '#/platform/links';
import { decodeHandOff } from '#/shell/links/editionHandOff';
import { QVNavigation } from '#/shell/navigation/QVNavigation';
import { handleNotification } from './handleNotification';

// Every screen that the app will have.
jest.mock('#/shell/navigation/routes', () => {
  const names = Object.keys(require('#/core/routeOptions').routeOptions);
  const screens = Object.fromEntries(names.map((name) => [name, () => () => null]));
  const home = { HomePage: () => require('#/shell/tabs/QVBottomBar').QVBottomBar };
  return { routes: require('#/ui/tinyStore').tinyStore({ ...screens, ...home }) };
});
jest.mock('#/shell/root/Service', () => ({ Service: () => null }));
jest.mock('#/shell/tabs/QVHome', () => ({ QVHome: () => null }));
jest.mock('#/shell/tabs/QVMenu', () => ({ QVMenu: () => null }));
jest.mock('#/core/session/startUpRequests', () => ({
  generalMiddleware: jest.fn(),
  onLogin: jest.fn(),
  onLogout: jest.fn(),
}));
jest.mock('#/platform/device', () => ({ device: { os: 'android' } }));
jest.mock('#/platform/language', () => ({ isRTL: () => true, languageCode: () => 'ar' }));
// Nothing is remembered from one test to the next.
jest.mock('#/platform/fastStore', () => ({
  storage: { set() {}, getString() {}, getNumber() {}, getBoolean() {}, delete() {} },
}));
jest.mock('#/platform/secureStore', () => ({
  secureStore: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

const myPhr = { phr_id: 7 };
const sara: Member = { member_id: 1, userId: 1, myPhr };
const pregnant: Member = { ...sara, myPhr: { ...myPhr, having_pregnancy: 'yes' } };

type Route = { name: string; params?: object; state?: { index: number; routes: Route[] } };

/** The selected tab, then the screens above it, each followed by its parameters. */
function shown(): unknown[] {
  return (stackRoutes() as Route[]).flatMap(({ name, params, state }) => {
    const tab = state?.routes[state.index];
    const [ownName, ownParams] = tab ? [tab.name, tab.params] : [name, params];
    return Object.keys(ownParams ?? {}).length > 0 ? [ownName, ownParams] : [ownName];
  });
}

const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

type Person = { pregnancy?: boolean; member?: Member | null };

async function start({ pregnancy = false, member }: Person = {}) {
  Constants.forcePregnancy = pregnancy;
  bootstrap();
  const { store } = initReduxStore();
  Constants.store = store;
  if (member) store.dispatch(loginUser(member));
  if (pregnancy) store.dispatch(updatePregnancyHomePage({ payload: true }));
  render(
    <Provider store={store}>
      <QVNavigation />
    </Provider>,
  );
  await wait(0);
  return store;
}

beforeEach(async () => {
  jest.useFakeTimers();
  Constants.postLoginAction = null;
  await keyValue.remove('inProgressChat');
});
afterEach(() => {
  Constants.forcePregnancy = false;
  Constants.bearerToken = null;
});

const article = { contentId: '4001', contentType: 'article' };
const list = (tabIndex: number) => [
  'QVContentTab',
  'QVContentArticleVideo',
  { tabIndex, fromNotification: true },
];
const subscription = ['QVSubscriptionInfoVC', { autoOpenSubscribe: true }];
const home = ['QVCallDoctorTab'];

describe.each<[string, Person, [object, unknown[]][]]>([
  [
    'a guest of the main edition',
    { member: null },
    [
      [{ redirect_to: 'article', redirect_id: '4001' }, ['QVContentTab', 'QVArticleDetailsVC', article]],
      [{ redirect_to: 'newsList' }, list(1)],
      [{ notificationType: 'articlesList', contentType: 'videosList' }, list(2)],
      [
        { contentType: 'drugCommercial', content_id: 9 },
        ['QVContentTab', 'QVDrugDetailsVC', { drugId: 9, drugType: 'commercial' }],
      ],
      [
        { redirect_to: 'questionsList', question_id: '55' },
        ['QVQuestionsTab', { redirectId: '55', fromNotification: true }],
      ],
      [{ redirect_to: 'questionsList' }, ['QVQuestionsTab', { fromNotification: true }, 'QVAskFreeQuestion']],
      [
        { redirect_to: 'userPostCallNotification', 'consultation.consultationId': '3001' },
        ['QVMenuTab', 'QVConsultationDetails', { consultationId: '3001' }],
      ],
      [
        { redirect_to: 'web_view', web_view_url: 'https://a.example/x' },
        ['QVMenuTab', 'QVWebView', { url: 'https://a.example/x' }],
      ],
      [{ redirect_to: 'web_view', redirect_id: 'javascript:alert("https")' }, home],
      [{ redirect_to: 'addNewChild' }, ['QVMenuTab', 'QVAuthLandingPage']],
      [{ redirect_to: 'vaccine_notification', phr_id: '7' }, home],
      [{ redirect_to: 'appRating' }, ['QVMenuTab', { isRatingApp: true }]],
      [{ redirect_to: 'referToFriend' }, ['QVMenuTab', 'QVSettingVC', { showReferTo: true }]],
      [{ redirect_to: 'week_advice' }, home],
      [{ redirect_to: 'somethingNew', redirect_id: 3 }, home],
      [{ title: 'Good morning' }, home],
    ],
  ],
  [
    'a member of the main edition',
    { member: sara },
    [
      [{ redirect_to: 'QVBookingList' }, ['QVMenuTab', 'QVBookingList']],
      [{ redirect_to: 'QVBookingList', redirect_id: '12' }, home],
      [{ redirect_to: 'deepLinkTarget', deepLinkTarget: 'AddCoupon' }, ['QVMenuTab', ...subscription]],
      [{ redirect_to: 'personalInfo' }, ['QVMenuTab', 'QVPersonalInformation', { source: 'notification' }]],
      [
        { redirect_to: 'clinicPatientNotification', phr_id: 7 },
        ['QVMenuTab', 'QVClinicVisits', { phrId: 7 }],
      ],
      [
        { redirect_to: 'drugReminder', qvo_drug_reminder_id: '4501', notificationAction: 'MedicineTaken' },
        [
          'QVMenuTab',
          'QVPhrDrugs',
          {
            phr: myPhr,
            phrId: 7,
            api_key: 'DrugsCommerical',
            showSwap: false,
            reminderId: '4501',
            notificationAction: 'MedicineTaken',
          },
        ],
      ],
    ],
  ],
  [
    'a pregnant member of the pregnancy edition',
    { pregnancy: true, member: pregnant },
    [
      [{ redirect_to: 'baby_size' }, ['QVPregnancyLifeTab']],
      [{ redirect_to: 'PregnancyNotification' }, ['QVPregnancyPISTAB']],
      [{ type: 'pis_new_post' }, ['QVPregnancyPISTAB']],
      [
        { redirect_to: 'DietPlanView', redirect_id: 5 },
        ['QVMenuTab', 'QVProfileVC', 'QVDietDetails', { qvo_diet_plan_id: 5 }],
      ],
    ],
  ],
  [
    'another member of the pregnancy edition',
    { pregnancy: true, member: sara },
    [[{ redirect_to: 'baby_size' }, ['QVMenuTab', 'QVPregnancyCalculator']]],
  ],
])('%s', (_, person, cases) => {
  test.each(cases)('who opens %j is led to %j', async (message, screens) => {
    await start(person);
    handleNotification(message as Record<string, unknown>);
    await wait(1999);
    expect(shown()).toEqual([person.pregnancy ? 'QVPregnancyPISTAB' : 'QVCallDoctorTab']);
    await wait(5);
    expect(shown()).toEqual(screens);
  });
});

test.each([
  ['a wrapped message', { payload: { redirect_to: 'term', redirect_id: 3 } }],
  ['its own fields first', { redirect_to: 'term', additionalData: { redirect_to: 'drug', contentId: 3 } }],
  ['groups, as text', { custom: '{"a":{"redirect_to":"term"},"i":"5","b":{"question_id":3}}' }],
  [
    'the engagement service’s target over all',
    { redirect_to: 'drug', wzrk_dl: '{"redirect_to":"term","redirect_id":3}' },
  ],
  ['an unreadable target left out', { redirect_to: 'term', redirect_id: 3, wzrk_dl: 'app://drug' }],
  ['an unreadable chat left out', { redirect_to: 'term', redirect_id: 3, sendbird: '{' }],
])('reads %s', async (_, message) => {
  await start();
  handleNotification(message);
  await wait(2000);
  expect(shown()).toEqual(['QVContentTab', 'QVTermDetailsVC', { termId: 3 }]);
});

test.each([
  ['CDM_42', null, ['QVMenuTab', 'QVOfflineChatList', { selectedTab: 1, chat_service_id: '42' }]],
  [
    '3001',
    { consultationId: 3001 },
    ['QVMenuTab', 'QVNewChat', { offlineChat: { consultation_id: '3001' } }],
  ],
  ['3001', { consultationId: 3002 }, home],
])('a chat message of %s opens at once, with the chat %j running', async (name, running, screens) => {
  await keyValue.set('inProgressChat', JSON.stringify(running));
  await start();
  handleNotification({ sendbird: JSON.stringify({ channel: { name } }) });
  await wait(0);
  expect(shown()).toEqual(screens);
});

test('a kept notification opens without the wait, and each opening is reported once', async () => {
  const report = jest.spyOn(engagement, 'recordEvent');
  await start();
  handleNotification({
    notificationType: 'calculatorList',
    skipTimeouts: true,
    notification_target_name: 'Tools',
    notification_source: '',
  });
  await wait(100);
  expect(shown()).toEqual(['QVContentTab', 'QVCalculatorsList']);
  expect(report.mock.calls).toEqual([
    ['Notification Did Opened', expect.objectContaining({ Type: 'Tools' })],
  ]);
  expect(report.mock.calls[0]?.[1]).not.toHaveProperty('Source');
});

test('a call rings above the open screens, in place of the waiting room, and only once', async () => {
  await start({ member: sara });
  act(() => navigate('QVConsultationInbox'));
  act(() => navigate('QVWaitingRoomVariantB'));
  // Without its nested connection the call can't be taken.
  const call = { consultationId: '3001', voip: { callId: '5', token: 'TOKEN' } };
  handleNotification({ redirect_to: 'voipCall', ...call });
  handleNotification({ redirect_to: 'voipCall', ...call });
  await wait(2000);
  const info = expect.objectContaining(call);
  expect(shown()).toEqual(['QVCallDoctorTab', 'QVConsultationInbox', 'QVVoIPPage', { info }]);
});

describe('a guest signs in first', () => {
  const signIn = (store: AppStore, member: Member) => {
    act(() => void store.dispatch(loginUser(member)));
    Constants.postLoginAction?.();
    // The sign-in's screens go.
    act(() => navigationReset('CallDoctorTab'));
  };

  test('and then sees the screen that the message named', async () => {
    const store = await start();
    handleNotification({ redirect_to: 'openSubscribe' });
    await wait(2000);
    expect(shown()).toEqual([...home, 'QVAuthLandingPage']);
    signIn(store, sara);
    await wait(5);
    expect(shown()).toEqual(['QVMenuTab', ...subscription]);
  });

  test.each([
    [7000, ['QVMenuTab', 'QVPHRAddEdit', expect.objectContaining({ phr: myPhr, key: 'drugs' })]],
    [9000, home],
  ])('and adds a drug if the health record has come after %i ms', async (delay, screens) => {
    const store = await start();
    handleNotification({ redirect_to: 'addDrug' });
    await wait(2000);
    signIn(store, { userId: 1 });
    await wait(delay);
    act(() => void store.dispatch(loginUser(sara)));
    await wait(20_000);
    expect(shown()).toEqual(screens);
  });
});

describe('the main edition hands over what is meant for the pregnancy edition', () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  const message = { redirect_to: 'baby_size', redirect_id: 12, phr_id: 9, title: 'سارة & 1' };
  const record = { phr_id: '9', redirectTo: 'baby_size', contentId: '12' };

  test('to the installed app, without the token', async () => {
    jest.spyOn(links, 'canOpen').mockResolvedValue(true);
    Constants.bearerToken = 'TOKEN';
    await start({ member: sara });
    handleNotification(message);
    await wait(4000);
    const [scheme, text = ''] = open.mock.calls[0]?.[0].split('data=') ?? [];
    expect(scheme).toBe('pemoland://appredirectFromUserApp/');
    expect(text).toMatch(/^accessTokenX.XnullY.Y/);
    expect(decodeHandOff(text)).toEqual(record);
  });

  test('through the store, whose install carries it', async () => {
    jest.spyOn(links, 'canOpen').mockResolvedValue(false);
    Constants.bearerToken = 'TOKEN';
    await start({ member: sara });
    handleNotification({ ...message, skipTimeouts: true });
    await wait(105);
    const page = new URL(open.mock.calls[0]?.[0] ?? '');
    const install = new URLSearchParams(page.searchParams.get('referrer') ?? '');
    expect(install.get('campaign')).toBe('pregnancy_Instal_Redirect_Campaign');
    expect(decodeHandOff(install.get('creative') ?? '')).toEqual({ accessToken: 'TOKEN', ...record });
  });
});
