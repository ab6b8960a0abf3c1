import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { upward } from '#/core/upward';
import { analytics } from '#/platform/analytics';
import { device } from '#/platform/device';
import { httpFetch } from '#/platform/http';
import { keyValue } from '#/platform/keyValue';
import { loginAction, logoutAction } from './session';
import { onLogin, updateServiceConfig } from './startUpRequests';

jest.mock('#/platform/http', () => ({ httpFetch: jest.fn() }));
jest.mock('#/platform/secureStore', () => ({
  secureStore: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

jest.useFakeTimers();
const { store, persistor } = initReduxStore();
const fetchMock = jest.mocked(httpFetch);

/** The requests since the last call, each by the end of its path. */
function sent(): string[] {
  const paths = fetchMock.mock.calls.map(([url]) => /[^/]+(?=\?|$)/.exec(url.split('?')[0] ?? '')?.[0] ?? '');
  fetchMock.mockClear();
  return paths;
}

/** Lets this much time pass and tells what was sent in it. */
async function after(milliseconds: number): Promise<string[]> {
  await jest.advanceTimersByTimeAsync(milliseconds);
  return sent();
}

const answer = (data: object) =>
  fetchMock.mockImplementation(async () => new Response(JSON.stringify(data), { status: 200 }));

const opened = jest.fn();
const showing = (tab: string) => {
  const tabs = { index: 1, routes: [{ name: 'QVCallDoctorTab' }, { name: tab }] };
  Constants.navigator = {
    getRootState: () => ({ routes: [{ name: 'HomePage', state: tabs }] }),
    dispatch: ({ payload }: { payload: { routes: { name: string }[] } }) =>
      opened(payload.routes.slice(1).map(({ name }) => name)),
  } as unknown as typeof Constants.navigator;
};

beforeEach(async () => {
  answer({});
  upward.getFCMToken = async () => 'push-token';
  await persistor.restored;
  logoutAction(store.dispatch);
  await after(60_000);
  Constants.AppConfigLoaded = false;
  Constants.forcePregnancy = false;
  opened.mockClear();
});

test('a guest asks for the configuration once, half a second after the first action', async () => {
  store.dispatch({ type: 'any' });
  store.dispatch({ type: 'other' });
  expect(await after(499)).toEqual([]);
  expect(await after(1)).toEqual(['app-init']);
  store.dispatch({ type: 'any' });
  expect(await after(60_000)).toEqual([]);
});

test('a member asks for it a second after the login, and registers the push token ten later', async () => {
  loginAction(store.dispatch, { userId: 7 });
  expect(await after(999)).toEqual([]);
  expect(await after(1)).toEqual(['app-init']);
  expect(await after(9999)).toEqual([]);
  expect(await after(1)).toEqual(['register-device']);
  logoutAction(store.dispatch);
  expect(await after(0)).toEqual(['app-init']);
});

test.each([
  [false, 20_000],
  [true, 1000],
])('a restored member waits as long as the edition wants (pregnancy: %s)', async (pregnancy, delay) => {
  Constants.forcePregnancy = pregnancy;
  onLogin({ loggedUser: { userId: 7 }, action: { type: 'persist/REHYDRATE' } });
  expect(await after(delay - 1)).toEqual([]);
  expect(await after(1)).toEqual(['app-init']);
});

test.each([
  [null, '40', '40'],
  ['39', '40', '40'],
  ['41', '40', '41'],
  ['old', '40', 'old'],
])('the build that registered the push token: %s, now %s, gives %s', async (stored, build, expected) => {
  jest.replaceProperty(device, 'buildNumber', build);
  if (stored) await keyValue.set('buildNumber', stored);
  else await keyValue.remove('buildNumber');
  loginAction(store.dispatch, { userId: 7 });
  await after(11_000);
  expect(await keyValue.get('buildNumber')).toBe(expected);
});

test('the waiting step runs once, before the new member is handed on', async () => {
  const order: string[] = [];
  Constants.postLoginAction = () => void order.push(`step ${Constants.AppConfigLoaded}`);
  loginAction(store.dispatch, { userId: 7 });
  loginAction(store.dispatch, { userId: 8 });
  expect(order).toEqual(['step false']);
});

test.each([
  ['QVMenuTab', { profilePendingView: 'QVSettingVC/QVEditProfileVC' }, ['QVSettingVC', 'QVEditProfileVC']],
  ['QVCallDoctorTab', { profilePendingView: 'QVSettingVC' }, undefined],
  ['QVQuestionsTab', { pendingLoginView: 'QVAskFreeQuestion' }, ['QVAskFreeQuestion']],
  [
    'QVQuestionsTab',
    { pendingThanksQuestion: { answerId: 1, questionId: 2 }, pendingLoginView: 'QVAskFreeQuestion' },
    ['QVNewQuestionDetails'],
  ],
])('a login on %s with %j opens %j', async (tab, pending, routes) => {
  Constants.profilePendingView = Constants.pendingLoginView = Constants.pendingThanksQuestion = null;
  Object.assign(Constants, pending);
  showing(tab);
  const thanked = jest.fn();
  const end = events.on('AnswerThanks', thanked);
  loginAction(store.dispatch, { userId: 7 });
  expect(opened.mock.calls).toEqual(routes ? [[routes]] : []);
  expect(Constants.profilePendingView).toBe(routes ? null : 'QVSettingVC');
  await after(0);
  const { pendingThanksQuestion } = pending as { pendingThanksQuestion?: object };
  expect(thanked.mock.calls).toEqual(
    pendingThanksQuestion ? [[{ ...pendingThanksQuestion, isThanks: true }]] : [],
  );
  end();
});

describe('the service configuration', () => {
  const load = () => store.dispatch(updateServiceConfig());

  test('opens the mediums that are exactly 1 and takes over the country', async () => {
    answer({ countryMedium: { gsm: '1', chat: 2, video: true }, userCountryCode: 'JO', contactNumber: '1' });
    await load();
    const { serviceMediums } = store.getState().consultationInfo;
    expect(serviceMediums).toEqual({ gsm: 1, chat: 0, free_questions: 0, video: 1 });
    expect(Constants.COUNTRY_CODE).toBe('JO');
    expect(await keyValue.get('userCountryCode')).toBe('JO');
  });

  test('without a country keeps the known one, and without mediums changes nothing', async () => {
    Constants.COUNTRY_CODE = 'SA';
    answer({ countryMedium: {} });
    await load();
    const before = store.getState();
    answer({ questionImageCount: 9, userCountryCode: 'JO' });
    await load();
    expect(Constants.COUNTRY_CODE).toBe('SA');
    expect(store.getState()).toEqual(before);
  });

  test("leaves a developer's country alone, but reports the real one", async () => {
    Constants.COUNTRY_CODE = 'EG';
    Object.assign(Constants, { SHOW_DEV_MENU: true, ProductionMode: false });
    const report = jest.spyOn(analytics, 'setUserProperties');
    answer({ countryMedium: {}, userCountryCode: 'JO' });
    await load();
    Object.assign(Constants, { SHOW_DEV_MENU: false, ProductionMode: true });
    expect(Constants.COUNTRY_CODE).toBe('EG');
    expect(report).toHaveBeenCalledWith({ custom_country_code: 'JO' });
  });
});
