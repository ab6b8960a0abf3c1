import { AppState } from 'react-native';
import { getRToken, getToken, setStoreToken } from '#/core/session/secureStore';
import { logoutFunction, saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { secureStore } from '#/platform/storage/secureStore';
import { pass, signIn, store, tracked } from '#/testing/app';
import { after, network, offline, silence, status } from '#/testing/network';
import { freshAccessToken, type RequestDescriptor, sendNewRequest } from './serviceClient';

const MINUTE = 60_000;

/** A token with this much time left; the name tells tokens apart. */
function token(name: string, minutes: number): string {
  const payload = btoa(JSON.stringify({ name, exp: Date.now() / 1000 + minutes * 60 + 30 }));
  return `h.${payload.replaceAll('=', '')}.s`;
}

const [, leaveApp] = jest.mocked(AppState.addEventListener).mock.calls[0] ?? fail();

const get: RequestDescriptor = { link: 'things', method: 'GET', active: true };

beforeEach(() => {
  Constants.COUNTRY_CODE = 'IL';
  for (const method of ['GET', 'POST', 'PUT', 'DELETE']) network.answer(`${method} things`, {});
});

const enveloped: Partial<RequestDescriptor> = { active: true };
const community: Partial<RequestDescriptor> = { server: 'PIS' };
const raw: Partial<RequestDescriptor> = {};

test.each([
  ['enveloped', enveloped, '{"id":1}', { data: { id: 1 }, code: 201, responseHeaders: { 'max-x-age': '3' } }],
  ['enveloped, empty', enveloped, '', { data: {}, code: 201 }],
  ['enveloped, null', enveloped, 'null', { data: null, code: 201 }],
  ['community with data', community, '{"data":[],"total":3}', { data: [], total: 3, code: 201 }],
  ['community without data', community, '[7]', { data: [7], code: 201 }],
  ['community, null', community, 'null', { code: 604 }],
  ['raw record', raw, '{"id":1}', { id: 1, baseURL: 'things' }],
  ['raw text', raw, '"cart-id"', 'cart-id'],
  ['raw number', raw, '12', 12],
  ['raw false', raw, 'false', { code: 604 }],
  ['not JSON', enveloped, '<html>', { code: 604 }],
])('the form of a reply: %s', async (_, descriptor, body, expected) => {
  network.answer('POST things', status(201, body, { 'max-x-age': '3', etag: '1' }));
  const reply = await sendNewRequest<unknown>({ link: 'things', method: 'POST', ...descriptor });
  if (typeof expected === 'object') expect(reply).toMatchObject(expected);
  else expect(reply).toBe(expected);
});

test.each([
  ['enveloped', enveloped, (failure: object) => ({ data: failure }), 0],
  ['raw', raw, (failure: object) => failure, 1],
])('a reply that never comes, %s', async (_, descriptor, formOf, events) => {
  network.answer('POST things', silence);
  const reply = sendNewRequest({ link: 'things', method: 'POST', ...descriptor });
  await pass(30_000);
  const expected = formOf({ code: 408, message: `${t('connectionIssue')} : request timeout` });
  expect(await reply).toMatchObject(expected);
  expect(Object.hasOwn(await reply, 'code')).toBe('code' in expected);
  expect(tracked('API Error')).toHaveLength(events);
});

test('what a phone has dropped while its owner was away is read again, and nothing is sent twice', async () => {
  const hangsOnce = () => [silence, { id: 1 }] as const;
  network.answer('GET things', ...hangsOnce());
  network.answer('POST things', ...hangsOnce());
  const lost = { data: { code: 408 } };
  const ask = () => Promise.all([sendNewRequest(get), sendNewRequest({ ...get, method: 'POST' })]);

  const away = ask();
  await pass(1000);
  leaveApp('background');
  await pass(10 * MINUTE);
  expect(await away).toMatchObject([{ data: { id: 1 } }, lost]);

  network.answer('GET things', ...hangsOnce());
  const present = ask();
  await pass(10 * MINUTE);
  expect(await present).toMatchObject([lost, { data: { id: 1 } }]);
});

test('each server has its own address, and only a GET carries its payload in the query', async () => {
  const data = { id: 1 };
  await sendNewRequest(get);
  await sendNewRequest({ ...get, data });
  await sendNewRequest({ ...get, method: 'DELETE', data });
  await sendNewRequest({ link: 'things', method: 'PUT', server: 'PIS', data: [data] });
  await sendNewRequest({ link: 'things', method: 'GET', server: 'magento' });
  const main = `https://${Constants.API_V1_SERVER()}.com/active/v1/things`;
  expect(network.requests.map(({ url, data: sent }) => [url, sent])).toEqual([
    [`${main}?`, {}],
    [`${main}?id=1`, { id: '1' }],
    [main, data],
    [`https://${Constants.PIS_SERVER()}/things`, [data]],
    // The store knows the country as it is set, not as the header names it.
    [`https://${Constants.MAGENTO_SERVER()}.com/rest/il-en/V1/things?`, {}],
  ]);
});

test('an upload has the file first, then the active flag, then the payload', async () => {
  const append = jest.spyOn(FormData.prototype, 'append');
  const file = { uri: 'file:///a.jpg', type: 'image/jpeg', name: 'a.jpg' };
  await sendNewRequest({
    ...get,
    method: 'POST',
    file,
    fileKey: 'imageFile',
    data: { active: 0, phr_id: 5 },
  });
  expect(append.mock.calls).toEqual([
    ['imageFile', file],
    ['active', '1'],
    ['active', '0'],
    ['phr_id', '5'],
  ]);
  expect(network.requests[0]?.headers['Content-Type']).toBe('multipart/form-data');
});

test('which token a request carries', async () => {
  const member = token('member', 90);
  await saveJWT({ accessToken: member, refreshToken: token('refresh', 900) });
  await setStoreToken('store');
  Constants.oneTimeToken = 'once';
  await sendNewRequest({ link: 'things', method: 'GET', server: 'magento' });
  await sendNewRequest({ ...get, data: { forceAnonymous: true, FC: 1 } });
  await sendNewRequest(get);
  await sendNewRequest(get);
  const { requests } = network;
  expect(requests.map(({ headers }) => headers.Authorization)).toEqual([
    'Bearer store',
    undefined,
    'Bearer once',
    `Bearer ${member}`,
  ]);
  expect(requests.map(({ headers }) => headers['country-code'])).toEqual(['PS', undefined, 'PS', 'PS']);
  expect(requests[1]?.url).toMatch(/\?forceAnonymous=true&FC=1$/);
});

test('the headers name the edition of the build, not the forced one', async () => {
  Constants.forcePregnancy = true;
  await sendNewRequest(get);
  expect(network.requests[0]?.headers).toMatchObject({ 'app-name': 'patient', 'app-type': 'userApp' });
});

test('without a token, a request that needs one is not sent', async () => {
  expect(await sendNewRequest({ ...get, forceAuth: true })).toEqual({ code: 704 });
  expect(network.requests).toEqual([]);
});

describe('an access token that runs out', () => {
  const RENEW = 'POST members/refresh-token';
  const fresh = () => ({ accessToken: token('new', 120), refreshToken: token('new refresh', 900) });
  const tokens = async () => ({ accessToken: await getToken(), refreshToken: await getRToken() });
  const bearers = () =>
    network.requests
      .filter(({ operation }) => operation === 'GET things')
      .map(({ headers }) => headers.Authorization);

  /** A member whose access has these minutes left. */
  async function hold(access: number) {
    const pair = { accessToken: token('old', access), refreshToken: token('refresh', 900) };
    await signIn();
    await saveJWT(pair);
    return pair;
  }

  async function settled<Result>(asked: Promise<Result>): Promise<Result> {
    await pass(MINUTE);
    return asked;
  }

  beforeEach(() => network.answer(RENEW, after(500, fresh())));

  test.each([
    [61, 0],
    [60, 1],
  ])('with %i whole minutes left: %i renewals, and nobody waits for one', async (minutes, expected) => {
    network.answer(RENEW, silence);
    const { accessToken } = await hold(minutes);
    expect(await sendNewRequest(get)).toMatchObject({ code: 200 });
    expect(bearers()).toEqual([`Bearer ${accessToken}`]);
    expect(network.sent(RENEW)).toHaveLength(expected);
    await pass(MINUTE);
  });

  test('ten requests at once cause one renewal, and a later one can cause the next', async () => {
    const pair = fresh();
    const { refreshToken } = await hold(-5);
    const replies = await settled(Promise.all(Array.from({ length: 10 }, () => sendNewRequest(get))));
    expect(replies.map(({ code }) => code)).toEqual(Array(10).fill(200));
    expect(network.sent(RENEW)).toEqual([{ token: refreshToken, forceAnonymous: true }]);
    expect(network.requests[0]?.headers.Authorization).toBeUndefined();
    expect(await tokens()).toEqual(pair);

    jest.setSystemTime(Date.now() + 90 * MINUTE);
    await settled(sendNewRequest(get));
    expect(network.sent(RENEW)).toHaveLength(2);
  });

  test('logs out when the server refuses the renewal, for every waiting request', async () => {
    network.answer(RENEW, status(401, {}));
    await hold(-5);
    const answers = await settled(
      Promise.all([sendNewRequest(get), sendNewRequest(get), freshAccessToken()]),
    );
    expect(answers).toEqual([{ code: 704 }, { code: 704 }, undefined]);
    expect(network.sent(RENEW)).toHaveLength(1);
    expect(await tokens()).toEqual({});
    expect(store.getState().loggedUser).toBeNull();
  });

  test.each([
    ['that the server takes', { id: 1 }, 200],
    ['that it refuses as well', status(401, {}), 401],
  ])(
    'a token refused before its time is renewed, and the request goes again with one %s',
    async (_, second, code) => {
      const pair = fresh();
      const { accessToken } = await hold(90);
      network.answer('POST things', status(401, {}), second);
      network.answer(RENEW, pair);
      expect(await sendNewRequest({ ...get, method: 'POST' })).toMatchObject({ code });
      const carried = network.requests.filter(({ operation }) => operation === 'POST things');
      expect(carried.map(({ headers }) => headers.Authorization)).toEqual([
        `Bearer ${accessToken}`,
        `Bearer ${pair.accessToken}`,
      ]);
      expect(store.getState().loggedUser).not.toBeNull();
    },
  );

  test('a refusal of the token is a broken connection while nothing can renew it', async () => {
    await hold(90);
    network.answer('GET things', status(401, {}));
    network.answer(RENEW, status(503, {}));
    expect(await sendNewRequest(get)).toMatchObject({ data: { code: 408 } });
    expect(store.getState().loggedUser).not.toBeNull();
  });

  describe('on a phone whose clock is wrong', () => {
    const HOUR = 60 * MINUTE;

    /** Tokens that the server has made just now, by its own clock. */
    function made(phoneIsAhead: number) {
      const second = (Date.now() - phoneIsAhead) / 1000;
      const claims = (minutes: number) =>
        btoa(JSON.stringify({ iat: second, exp: second + minutes * 60 })).replaceAll('=', '');
      return { accessToken: `a.${claims(24 * 60)}.s`, refreshToken: `r.${claims(60 * 24 * 60)}.s` };
    }

    test.each([
      ['a hundred days ahead', 100 * 24 * HOUR],
      ['two days ahead', 48 * HOUR],
      ['two hours behind', -2 * HOUR],
    ])('%s: a new token is used as long as it holds, and renewed after that', async (_, ahead) => {
      await signIn();
      network.answer(RENEW, () => made(ahead));
      await saveJWT(made(ahead));
      expect(await sendNewRequest(get)).toMatchObject({ code: 200 });
      expect(network.sent(RENEW)).toHaveLength(0);
      jest.setSystemTime(Date.now() + 24 * HOUR);
      await settled(sendNewRequest(get));
      expect(network.operations().slice(1)).toEqual([RENEW, 'GET things']);
    });

    test('an answer tells the time, for tokens that were there before', async () => {
      await hold(-30 * 60);
      const date = new Date(Date.now() - 48 * HOUR).toUTCString();
      network.answer(RENEW, status(503, {}, { date }));
      expect(await sendNewRequest(get)).toMatchObject({ code: 200 });
      expect(await sendNewRequest(get)).toMatchObject({ code: 200 });
      expect(network.sent(RENEW)).toHaveLength(1);
    });
  });

  describe.each([
    ['no network', offline],
    ['no answer', silence],
    ['a 503', status(503, {})],
    ['a 429', status(429, {})],
    ['a hotel’s sign-in page', status(403, '<html>')],
    ['a 200 without tokens', {}],
  ])('a renewal that meets %s', (_, renewal) => {
    async function ask(minutes: number) {
      network.answer(RENEW, renewal);
      const held = await hold(minutes);
      const answers = await settled(
        Promise.all([sendNewRequest(get), sendNewRequest(get), freshAccessToken()]),
      );
      expect(await tokens()).toEqual(held);
      expect(store.getState().loggedUser).not.toBeNull();
      return { answers, old: held.accessToken };
    }

    test('goes on with a token that is still valid', async () => {
      const { answers, old } = await ask(30);
      expect(answers).toMatchObject([{ code: 200 }, { code: 200 }, old]);
      expect(bearers()).toEqual([`Bearer ${old}`, `Bearer ${old}`]);
    });

    test('is a time-out for an expired one, and is tried again', async () => {
      const { answers } = await ask(-5);
      expect(answers).toMatchObject([{ data: { code: 408 } }, { data: { code: 408 } }, undefined]);
      expect(bearers()).toEqual([]);

      const pair = fresh();
      network.answer(RENEW, pair);
      expect(await freshAccessToken()).toBe(pair.accessToken);
    });
  });

  test('a keychain that is locked for the moment logs nobody out', async () => {
    const held = await hold(30);
    const read = jest.spyOn(secureStore, 'get').mockRejectedValue(new Error('locked'));
    expect(await settled(sendNewRequest(get))).toMatchObject({ code: 200 });
    read.mockRestore();
    expect(await tokens()).toEqual(held);
  });

  test.each([
    ['nobody', undefined],
    ['another member', { accessToken: token('next', 900), refreshToken: token('next refresh', 900) }],
  ])(
    'after a logout during the renewal, with %s signing in, nothing goes on for who has left',
    async (_, next) => {
      await hold(-5);
      const replies = Promise.all([sendNewRequest(get), sendNewRequest(get)]);
      await pass(200);
      logoutFunction();
      await saveJWT(next);
      expect(await settled(replies)).toEqual([{ code: 704 }, { code: 704 }]);
      expect(await tokens()).toEqual(next ?? {});
    },
  );

  test('a logout while the tokens are being stored removes both', async () => {
    saveJWT(fresh());
    logoutFunction();
    await pass();
    expect(await tokens()).toEqual({});
  });

  test('the older entry of the refresh token serves when the store has none', async () => {
    const refreshToken = token('older', 900);
    await saveJWT({ accessToken: token('old', 30), refreshToken: '' });
    await keyValue.set('jwtData', JSON.stringify({ refreshToken }));
    await settled(sendNewRequest(get));
    expect(network.sent(RENEW)).toMatchObject([{ token: refreshToken }]);
  });
});

test.each([
  ['a member', {}, 704],
  ['nobody', { forceAnonymous: true }, 200],
])('an answer for %s that comes after a logout', async (_, data, code) => {
  await signIn();
  network.answer('GET things', after(500, { diagnosis: 'migraine' }));
  const reply = sendNewRequest({ ...get, data });
  await pass(200);
  logoutFunction();
  await signIn({ userId: 8 });
  await pass(300);
  expect((await reply).code).toBe(code);
});
