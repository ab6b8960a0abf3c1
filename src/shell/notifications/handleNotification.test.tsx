import { act } from '@testing-library/react-native';
import { giveUp } from '#/consultation/tracking/giveUp';
import { decodeHandOff } from '#/core/links/handOff';
import { navigate, navigationReset, noteTyping, stackRoutes } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { routeOptions } from '#/core/routeOptions';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { loginUser, updatePregnancyHomePage } from '#/core/store/actions';
import { device } from '#/platform/device';
import { links } from '#/platform/links/links';
import { crashReports } from '#/platform/vendors/crashReports';
import { QVNavigation } from '#/shell/navigation/QVNavigation';
import { routes } from '#/shell/navigation/routes';
import { openScreens, pass, signIn, speak, startWith, store, tokenPair, tracked } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { handleNotification } from './handleNotification';

// Every screen that the app will have.
const blanks = Object.keys(routeOptions).map((name) => [name, () => () => null]);
routes.set({ ...Object.fromEntries(blanks), HomePage: routes.get().HomePage });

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

type Person = { pregnancy?: boolean; member?: Member | null };

async function start({ pregnancy = false, member }: Person = {}) {
  speak('ar', pregnancy ? 'pregnancy' : 'main');
  if (member) await signIn(member);
  if (pregnancy) store.dispatch(updatePregnancyHomePage({ payload: true }));
  network.answer('GET banners', []);
  await show(<QVNavigation />);
}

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
      [{ redirect_to: 'userPostCallNotification', redirect_id: 3001 }, [...home, 'QVAuthLandingPage']],
      [
        { redirect_to: 'web_view', web_view_url: 'https://www.example.com/x' },
        ['QVMenuTab', 'QVWebView', { url: 'https://www.example.com/x' }],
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
      [
        { redirect_to: 'userPostCallNotification', 'consultation.consultationId': '3001' },
        ['QVMenuTab', 'QVConsultationDetails', { consultationId: '3001' }],
      ],
      [{ redirect_to: 'QVBookingList' }, ['QVMenuTab', 'QVBookingList']],
      [{ redirect_to: 'QVBookingList', redirect_id: '12' }, home],
      [{ redirect_to: 'deepLinkTarget', deepLinkTarget: 'AddCoupon' }, ['QVMenuTab', ...subscription]],
      [{ redirect_to: 'personalInfo' }, ['QVMenuTab', 'QVPersonalInformation', { source: 'notification' }]],
      [
        { redirect_to: 'clinicPatientNotification', phr_id: 9 },
        ['QVMenuTab', 'QVClinicVisits', { phrId: 9 }],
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
    await pass(1999);
    expect(shown()).toEqual([person.pregnancy ? 'QVPregnancyPISTAB' : 'QVCallDoctorTab']);
    await pass(5);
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
  await pass(2000);
  expect(shown()).toEqual(['QVContentTab', 'QVTermDetailsVC', { termId: 3 }]);
});

test.each([
  ['CDM_42', ['QVOfflineChatList', { selectedTab: 1, chat_service_id: '42' }]],
  ['3001', ['QVNewChat', { offlineChat: { consultation_id: '3001' } }]],
])('a chat message of %s opens at once, unless a doctor is in another chat', async (name, screens) => {
  const running = { id: 3002, reached: 'sent' as const };
  await start({ member: sara });
  startWith({ consultation: running });
  act(() => navigate('QVNewChat', running));
  handleNotification({ sendbird: JSON.stringify({ channel: { name } }) });
  await pass(0);
  expect(shown()).toEqual([...home, 'QVNewChat', running]);
  await press('alert_action_0');
  expect(shown().slice(-2)).toEqual(screens);
});

test('a kept notification opens without the wait, and each opening is reported once', async () => {
  await start();
  handleNotification({
    notificationType: 'calculatorList',
    skipTimeouts: true,
    notification_target_name: 'Tools',
    notification_source: '',
  });
  await pass(100);
  expect(shown()).toEqual(['QVContentTab', 'QVCalculatorsList']);
  expect(tracked('Notification Did Opened')).toMatchObject([{ Type: 'Tools' }]);
  expect(tracked('Notification Did Opened')[0]).not.toHaveProperty('Source');
});

// A record whose `toString` is no function throws where it is read as a text.
const noText = { toString: 1 };

test.each([
  ['a row’s action', { redirect_to: 'scheduled_consultation', title: noText }, home],
  ['a row’s condition', { redirect_to: 'web_view', web_view_url: noText }, home],
  ['the report', { redirect_to: 'moreTab', notification_target: 'a', event_name: noText }, ['QVMenuTab']],
])('a message that breaks %s is reported, and the app goes on', async (_, message, screens) => {
  const report = jest.spyOn(crashReports, 'recordError');
  await start();
  handleNotification(message);
  await pass(2000);
  expect(report).toHaveBeenCalledTimes(1);
  expect(shown()).toEqual(screens);
});

test('in English, where no tab shows the questions, their list opens above the tabs', async () => {
  speak('en');
  network.answer('GET banners', []);
  await show(<QVNavigation />);
  handleNotification({ redirect_to: 'questionsList', question_id: '55' });
  await pass(2000);
  expect(openScreens()).toEqual([{ name: 'QVLatestQuestions', params: { redirectId: '55' } }]);
});

test('a call rings above the open screens, and only once', async () => {
  await start({ member: sara });
  act(() => navigate('QVConsultationInbox'));
  // Without its nested connection the call can't be taken.
  const call = { consultationId: '3001', voip: { callId: '5', token: 'TOKEN' } };
  handleNotification({ redirect_to: 'voipCall', ...call });
  handleNotification({ redirect_to: 'voipCall', ...call });
  await pass(2000);
  const info = expect.objectContaining(call);
  expect(shown()).toEqual(['QVCallDoctorTab', 'QVConsultationInbox', 'QVVoIPPage', { info }]);
});

test('a tapped call that was rejected before its message leads there does not ring again', async () => {
  network.answer('PUT consultations/3001/cancel', { consultation_id: 3001 });
  await start({ member: sara });
  const tap = (consultationId: string) => handleNotification({ redirect_to: 'voipCall', consultationId });
  tap('3001');
  await pass(800);
  giveUp(3001);
  await pass(2000);
  expect(shown()).not.toContain('QVVoIPPage');
  // The doctor tries once more.
  tap('3001');
  await pass(2000);
  expect(shown()).toContain('QVVoIPPage');
});

test.each([
  [{ sendbird: '{"channel":{"name":"CDM_42"}}' }, { groupId: 'CDM_42' }],
  [{ redirect_to: 'cdm_content', redirect_id: 42 }, { groupId: 'CDM_42' }],
  [{ redirect_to: 'labRequestInChat', redirect_id: '3001' }, { offlineChat: { consultation_id: 3001 } }],
])('%j leads back to its open chat', async (message, chat) => {
  await start({ member: sara });
  const reading = { phrId: 7, qvo_lab_id: 302, labToShow: { qvo_lab_id: 302, name: '' }, question: '' };
  act(() => navigate('QVNewChat', chat as object));
  act(() => navigate('QVAddNewTrack', reading));
  for (const _ of ['above it', 'in front']) {
    handleNotification(message);
    await pass(2000);
    expect(shown()).toEqual([...home, 'QVNewChat', chat]);
  }
});

test.each([
  ['goes on', { id: 3001 }, [...home, 'QVNewChat', { consultationId: 3001 }]],
  ['has ended', null, ['QVMenuTab', 'QVNewChat', { offlineChat: { consultation_id: '3001' } }]],
])(
  'what a doctor writes is opened anew above a consultation only if that has ended: it %s',
  async (_, consultation, screens) => {
    await start({ member: sara });
    startWith({ consultation });
    act(() => navigate('QVNewChat', { consultationId: 3001 } as object));
    handleNotification({ redirect_to: 'offlineChatRedirect', redirect_id: '3001' });
    await pass(2000);
    expect(shown()).toEqual(screens);
  },
);

describe('a guest signs in first', () => {
  const finishSignIn = (member: Member) => {
    act(() => void store.dispatch(loginUser(member)));
    Constants.postLoginAction?.();
    // The sign-in's screens go.
    act(() => navigationReset('CallDoctorTab'));
  };

  test('and then sees the screen that the message named', async () => {
    await start();
    handleNotification({ redirect_to: 'openSubscribe' });
    await pass(2000);
    expect(shown()).toEqual([...home, 'QVAuthLandingPage']);
    finishSignIn(sara);
    await pass(5);
    expect(shown()).toEqual(['QVMenuTab', ...subscription]);
  });

  test.each([
    [7000, ['QVMenuTab', 'QVPHRAddEdit', expect.objectContaining({ phr: myPhr, key: 'drugs' })]],
    [9000, home],
  ])('and adds a drug if the health record has come after %i ms', async (delay, screens) => {
    await start();
    handleNotification({ redirect_to: 'addDrug' });
    await pass(2000);
    finishSignIn({ userId: 1 });
    await pass(delay);
    act(() => void store.dispatch(loginUser(sara)));
    await pass(20_000);
    expect(shown()).toEqual(screens);
  });
});

describe('the main edition hands over what is meant for the pregnancy edition', () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  const message = { redirect_to: 'baby_size', redirect_id: 12, phr_id: 9, title: 'سارة & 1' };
  const record = { phr_id: '9', redirectTo: 'baby_size', contentId: '12' };

  test('to the installed app, without the token', async () => {
    jest.spyOn(links, 'canOpen').mockResolvedValue(true);
    await start({ member: sara });
    act(() => navigate('QVPersonalInformation'));
    noteTyping();
    handleNotification({ redirect_to: 'pis_comment', redirect_id: 902 });
    await pass(4000);
    expect(open).toHaveBeenCalledTimes(1);
    expect(alertText()).toBeUndefined();
    open.mockClear();

    handleNotification(message);
    await pass(4000);
    const [scheme, text = ''] = open.mock.calls[0]?.[0].split('data=') ?? [];
    expect(scheme).toBe('pemoland://appredirectFromUserApp/');
    expect(text).toMatch(/^accessTokenX.XnullY.Y/);
    expect(decodeHandOff(text)).toEqual(record);
  });

  test.each([
    ['android', 'play.google.com', (page: URL) => page.searchParams.get('referrer')],
    ['ios', deployment.shortLinkHost, (page: URL) => page.searchParams.get('link')],
  ] as const)('through the store of %s, by way of %s', async (os, host, carried) => {
    jest.replaceProperty(device, 'os', os);
    jest.spyOn(links, 'canOpen').mockResolvedValue(false);
    await start({ member: sara });
    const { accessToken } = tokenPair();
    handleNotification({ ...message, skipTimeouts: true });
    await pass(105);
    const page = new URL(open.mock.calls[0]?.[0] ?? '');
    const install = new URLSearchParams(carried(page) ?? '');
    expect(page.host).toBe(host);
    expect(install.get('campaign')).toBe('pregnancy_Instal_Redirect_Campaign');
    expect(decodeHandOff(install.get('creative') ?? '')).toEqual({ accessToken, ...record });
  });
});

test.each([
  ['rings', { medium: 'GSM', voip: { token: 'secret' } }, 'QVVoIPPage'],
  ['is in the chat', { medium: 'Chat', chat: { groupId: 'room' } }, 'QVNewChat'],
])('the notice of an appointment leads to the doctor who %s, without a question', async (_, fields, room) => {
  startWith({ consultation: { id: 5, reached: 'sent', ...fields } });
  await start({ member: sara });
  for (const isThere of [false, true]) {
    expect(openScreens().some(({ name }) => name === room)).toBe(isThere);
    handleNotification({ redirect_to: 'consultation_reminder' });
    await pass(4000);
    expect([openScreens().map(({ name }) => name), alertText()]).toEqual([[room], undefined]);
  }
});
