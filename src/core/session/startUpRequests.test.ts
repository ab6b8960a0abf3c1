import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';

import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { push } from '#/platform/vendors/push';
import { pass, startWith, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { updateServiceConfig } from './serviceConfiguration';
import { loginAction, logoutAction } from './session';
import { onLogin } from './startUpRequests';

/** Lets this much time pass and tells what was sent in it, each by the end of its path. */
async function after(milliseconds: number): Promise<string[]> {
  await pass(milliseconds);
  return network.requests.splice(0).map(({ operation }) => operation.replace(/.*\//, ''));
}

const answer = (data: object) => network.answer('GET countries/app-init', data);

beforeEach(() => {
  answer({});
  network.answer('POST members/register-device', {});
  jest.spyOn(push, 'getToken').mockResolvedValue('push-token');
  Constants.AppConfigLoaded = false;
});

test('a guest asks for the configuration once, half a second after the first action', async () => {
  store.dispatch({ type: 'any' });
  store.dispatch({ type: 'other' });
  expect(await after(499)).toEqual([]);
  expect(await after(1)).toEqual(['app-init']);
  store.dispatch({ type: 'any' });
  expect(await after(60_000)).toEqual([]);
});

test('who signs in can be called at once, and asks for it a second later', async () => {
  loginAction(store.dispatch, { userId: 7 });
  expect(await after(0)).toEqual(['register-device']);
  expect(await after(999)).toEqual([]);
  expect(await after(1)).toEqual(['app-init']);
  logoutAction(store.dispatch);
  expect(await after(0)).toEqual(['app-init']);
});

test('what a start needs is asked for until there is an answer, and at once when the line is back', async () => {
  network.answer('GET countries/app-init', status(503), offline, { countryMedium: { chat: 1 } });
  network.answer('POST members/register-device', status(503), offline, status(503), {});
  const both = ['app-init', 'register-device'];
  const chat = () => store.getState().consultationInfo.serviceMediums?.chat;
  loginAction(store.dispatch, { userId: 7 });
  expect((await after(1000)).sort()).toEqual(both);
  expect((await after(5000)).sort()).toEqual(both);
  expect(chat()).toBe(0);
  events.emit('lineIsBack');
  expect((await after(0)).sort()).toEqual(both);
  expect(chat()).toBe(1);
  events.emit('cameBack');
  expect(await after(0)).toEqual(['register-device']);
  loginAction(store.dispatch, { userId: 8 });
  expect((await after(60_000)).sort()).toEqual(both);
});

test.each([
  [false, 20_000],
  [true, 1000],
])('a restored member waits as long as the edition wants (pregnancy: %s)', async (pregnancy, delay) => {
  Constants.forcePregnancy = pregnancy;
  startWith({ loggedUser: { userId: 7 } });
  onLogin({ loggedUser: { userId: 7 }, action: { type: 'persist/REHYDRATE' } });
  expect(await after(delay - 1)).toEqual([]);
  expect(await after(1)).toEqual(['app-init']);
  expect(await after(10_000)).toEqual(['register-device']);
});

test.each([
  [null, '40', '40'],
  ['39', '40', '40'],
  ['41', '40', '41'],
  ['old', '40', 'old'],
])('the build that registered the push token: %s, now %s, gives %s', async (stored, build, expected) => {
  jest.replaceProperty(device, 'buildNumber', build);
  if (stored) await keyValue.set('buildNumber', stored);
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
    expect(Constants.COUNTRY_CODE).toBe('EG');
    expect(report).toHaveBeenCalledWith({ custom_country_code: 'JO' });
  });
});
