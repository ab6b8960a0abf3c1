import { act } from '@testing-library/react-native';
import type { LoginContext } from '#/account/types';
import { goBack, navigate } from '#/core/navigation';
import type { LoginUser } from '#/core/records/signIn';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { restartApp } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';
import { secureStore } from '#/platform/storage/secureStore';
import { engagement } from '#/platform/vendors/engagement';
import { pass, signIn, store, tokenPair } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { memberLogin } from './memberLogin';
import { memberLoginRedirect } from './memberLoginRedirect';

jest.mock('#/platform/language', () => ({
  ...jest.requireActual('#/platform/language'),
  restartApp: jest.fn(),
}));

const jwt = tokenPair();
const { accessToken } = jwt;
const user: LoginUser = { id: 7, username: 'Sara', phone: { msisdn: '962790000001' }, phr_id: 9, jwt };
const member = { member_id: 7, name: 'Sara', phone: '962790000001', email: 'sara@example.com' };

/** What happened, in its order. */
let steps: string[];
let context: LoginContext;
let routes: string[];

const LOGIN = 'POST members/login';
const MEMBER = 'GET members/current-info';

beforeEach(() => {
  steps = [];
  routes = ['HomePage', 'QVAuthLandingPage', 'QVAuthMethods'];
  context = {
    startLoading() {},
    stopLoading: () => steps.push('stop'),
    errorCallback: (text) => steps.push(`refused: ${text}`),
    method: 'email',
    credentials: { email: 'sara@example.com', password: 'welcome1' },
    navigation: {
      navigate: (name: unknown, params?: unknown) =>
        void steps.push(`open ${name} ${JSON.stringify(params)}`),
      getState: () => ({ routes: routes.map((name) => ({ name })) }),
      dispatch: (action) => steps.push(`${action.type} ${JSON.stringify(action.payload)}`),
    },
  };
});

const social = (method: 'google' | 'apple') => ({
  method,
  credentials: undefined,
  accessToken: 'vendor-token',
  user_id: 'v1',
  firstName: 'Sara',
  lastName: 'Haddad',
  email: 'sara@example.com',
});

test('signs in, goes back, and only then goes on with what was waiting', async () => {
  network.answer(LOGIN, { user, member: { type_id: 1 } });
  network.answer(MEMBER, member);
  jest.spyOn(engagement, 'login').mockImplementation(() => {
    throw new Error('no such service');
  });
  Constants.postLoginAction = () => steps.push('waiting step');

  await memberLogin(context);
  expect(store.getState().loggedUser).toMatchObject({ userId: 7, username: 'Sara', msisdn: '962790000001' });
  expect(JSON.parse((await keyValue.get('memberMobile')) ?? '')).toEqual({ phone: user.phone });
  expect(steps).toEqual([]);
  await jest.advanceTimersByTimeAsync(999);
  expect(steps).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(steps).toEqual(['POP {"count":2}', 'waiting step']);
});

const refusal = [{ field: 'password', message: 'Not right' }];

test.each([
  ['a wrong password', {}, 422, refusal, ['stop', 'refused: Not right']],
  [
    "a doctor's account",
    {},
    200,
    { user, member: { type_id: 2 } },
    ['stop', `refused: ${t('notForDoctorLogin')}`],
  ],
  [
    "a doctor's vendor account",
    social('google'),
    200,
    { user, member: { type_id: 2 } },
    ['stop', `refused: ${t('notForDoctorLogin')}`],
  ],
  ['an answer without a user', {}, 200, {}, ['stop', `refused: ${t('errorOccurred')}`]],
  ['a service that fails', social('google'), 503, { message: 'Down' }, ['stop', 'refused: Down']],
  [
    'a vendor account that nobody knows',
    social('google'),
    422,
    refusal,
    [
      'stop',
      'open QVAccountSureVC {"accessToken":"vendor-token","method":"google","firstName":"Sara","lastName":"Haddad","email":"sara@example.com","userId":"v1","isMerging":false}',
    ],
  ],
])('%s signs nobody in', async (_, change, code, data, expected) => {
  network.answer(LOGIN, status(code, data));
  await memberLogin({ ...context, ...change });
  expect(steps).toEqual(expected);
  expect(await getToken()).toBeUndefined();
  expect(store.getState().loggedUser).toBeNull();
});

test('an account without a phone adds one first', async () => {
  network.answer(LOGIN, { user: { ...user, phone: { msisdn: null } } });
  await memberLogin(context);
  expect(steps).toEqual([
    `open QVAccountSureVC {"registeredUserToken":true,"registeredUserId":7,"accessToken":"${accessToken}","isMerging":true}`,
    'stop',
  ]);
  expect(await getToken()).toBe(accessToken);
});

test.each([
  ['google', {}, 'open QVCompleteProfile {"userId":7,"msisdn":"962790000001","phrId":9}', null],
  ['google', { date_of_birth: '1990-01-01', gender: 'female' }, 'POP {"count":2}', 7],
  ['apple', {}, 'POP {"count":2}', 7],
] as const)('%s with %j and no member record: %s', async (method, details, step, signedIn) => {
  network.answer(LOGIN, { user: { ...user, ...details } });
  network.answer(MEMBER, status(500, { message: 'Down' }));
  await memberLogin({ ...context, ...social(method) });
  await jest.advanceTimersByTimeAsync(0);
  expect(steps).toEqual(['stop', step]);
  expect(store.getState().loggedUser?.userId ?? null).toBe(signedIn);
});

test('a magic link restarts the app, once what was waiting has begun and the state is stored', async () => {
  network.answer(MEMBER, member);
  const { store: saved, restored } = initReduxStore();
  Constants.store = saved;
  await restored;
  // The first save has to make the key that it seals the state with.
  let finishSaving = () => {};
  const { set } = secureStore;
  jest.spyOn(secureStore, 'set').mockImplementation(async (name, text) => {
    if (name.endsWith('stateKey')) await new Promise<void>((resolve) => (finishSaving = resolve));
    await set(name, text);
  });
  Constants.postLoginAction = () => steps.push('waiting step');
  await memberLoginRedirect({ ...context, method: 'Magic Link' }, user);
  expect(steps).toEqual(['waiting step']);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(restartApp).not.toHaveBeenCalled();
  finishSaving();
  await jest.advanceTimersByTimeAsync(1000);
  expect(restartApp).toHaveBeenCalledTimes(1);
});

test('without a place of its own a refusal goes to the alert', async () => {
  await show();
  network.answer(LOGIN, status(422, refusal));
  await act(() => memberLogin({ ...context, errorCallback: undefined }));
  expect(alertText()).toBe('Not right');
});

test.each([
  ['email', 422, ['Email Login Finished', 'Failed']],
  ['mobile', 422, undefined],
] as const)('a refusal by %s is reported as %j', async (method, code, expected) => {
  const record = jest.spyOn(engagement, 'recordEvent');
  network.answer(LOGIN, status(code, refusal));
  await memberLogin({ ...context, method });
  await jest.advanceTimersByTimeAsync(0);
  const finished = record.mock.calls.find(([name]) => name.endsWith('Login Finished'));
  expect(finished && [finished[0], finished[1]?.Status]).toEqual(expected);
});

test.each([
  ['the answer to the password', [LOGIN]],
  ['that to the member', [MEMBER]],
])('a sign-in that was left before %s makes nobody somebody else', async (_, slow) => {
  const answers = { [LOGIN]: { user }, [MEMBER]: member };
  for (const [operation, answer] of Object.entries(answers))
    network.answer(operation, slow.includes(operation) ? after(5000, answer) : answer);
  const leave = async () => {
    navigate('QVAuthMethods');
    memberLogin(context);
    await pass(1000);
    goBack();
  };
  await leave();
  await pass(10_000);
  expect([store.getState().loggedUser, await getToken()]).toEqual([null, undefined]);

  await leave();
  await signIn({ userId: 8 });
  const ofNext = await getToken();
  await pass(10_000);
  expect([store.getState().loggedUser?.userId, await getToken()]).toEqual([8, ofNext]);
});
