import { trackEvent } from '#/core/analytics';
import { bootstrapLogs } from '#/core/logger';
import { getRToken, getToken, removeRToken, removeToken } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { checkJWT, saveJWT } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { appendFile, httpFetch } from '#/platform/http';
import { keyValue } from '#/platform/keyValue';
import { freshAccessToken, getRefreshToken, type RequestDescriptor, sendNewRequest } from './serviceClient';

jest.mock('#/platform/http', () => ({
  httpFetch: jest.fn(),
  appendFile: jest.fn(async (form: FormData, key: string, file: { name: string }) =>
    form.append(key, file.name),
  ),
}));
jest.mock('#/platform/crashReports', () => ({ crashReports: { log: jest.fn(), recordError: jest.fn() } }));
jest.mock('#/platform/secureStore', () => {
  const entries = new Map<string, string>();
  return {
    secureStore: {
      get: async (name: string) => entries.get(name) ?? null,
      set: async (name: string, text: string) => void entries.set(name, text),
      remove: async (name: string) => void entries.delete(name),
    },
  };
});
jest.mock('#/core/analytics', () => ({ trackEvent: jest.fn() }));
jest.mock('#/core/countries/countries', () => ({ countryCode: async () => 'PS' }));
jest.mock('#/core/session/session', () => ({ logoutAction: jest.fn() }));
jest.mock('#/core/text/translate', () => ({ t: (key: string) => key }));

const MINUTE = 60_000;
const fetchMock = jest.mocked(httpFetch);

/** A token with this much time left; the name tells tokens apart. */
function token(name: string, minutes: number): string {
  const payload = btoa(JSON.stringify({ name, exp: Date.now() / 1000 + minutes * 60 + 30 }));
  return `h.${payload.replaceAll('=', '')}.s`;
}

function answer(body: string, status = 200, headers: Record<string, string> = {}) {
  fetchMock.mockImplementation(async () => new Response(body, { status, headers }));
}

const sent = () =>
  fetchMock.mock.calls.map(([url, init]) => ({
    url,
    body: init?.body,
    headers: init?.headers as Record<string, string>,
  }));

const get: RequestDescriptor = { link: 'things', method: 'GET', active: true };

beforeEach(async () => {
  jest.useFakeTimers();
  Constants.COUNTRY_CODE = 'IL';
  Constants.ProductionMode = false;
  Constants.oneTimeToken = undefined;
  Constants.logTrack = [];
  Constants.store = { dispatch: jest.fn(), getState: jest.fn() };
  bootstrapLogs();
  jest.mocked(logoutAction).mockImplementation(() => {
    removeToken();
    removeRToken();
  });
  logoutAction(jest.fn());
  jest.mocked(logoutAction).mockClear();
  await keyValue.remove('magentoCustomerToken');
  answer('{}');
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
  answer(body, 201, { 'max-x-age': '3', etag: '1' });
  const reply = await sendNewRequest<unknown>({ link: 'things', method: 'POST', ...descriptor });
  if (typeof expected === 'object') expect(reply).toMatchObject(expected);
  else expect(reply).toBe(expected);
});

test.each([
  ['enveloped', enveloped, { data: { code: 408, message: 'connectionIssue : request timeout' } }, 0],
  ['raw', raw, { code: 408, message: 'connectionIssue : request timeout' }, 1],
])('a reply that never ends, %s', async (_, descriptor, expected, events) => {
  const stalled = { status: 200, headers: new Headers(), text: () => new Promise(() => {}) };
  fetchMock.mockResolvedValue(stalled as unknown as Response);
  const reply = sendNewRequest({ link: 'things', method: 'POST', ...descriptor });
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await reply).toMatchObject(expected);
  expect(Object.hasOwn(await reply, 'code')).toBe('code' in expected);
  expect(trackEvent).toHaveBeenCalledTimes(events);
});

test('each server has its own address, and only a GET carries its payload in the query', async () => {
  const data = { id: 1 };
  await sendNewRequest(get);
  await sendNewRequest({ ...get, data });
  await sendNewRequest({ ...get, method: 'DELETE', data });
  await sendNewRequest({ link: 'groups', method: 'PUT', server: 'PIS', data: [data] });
  await sendNewRequest({ link: 'carts/mine', method: 'GET', server: 'magento' });
  const main = `https://${Constants.API_V1_SERVER()}.com/active/v1/things`;
  expect(sent().map(({ url, body }) => [url, body])).toEqual([
    [`${main}?`, undefined],
    [`${main}?id=1`, undefined],
    [main, '{"id":1}'],
    [`https://${Constants.PIS_SERVER()}/groups`, '[{"id":1}]'],
    // The store knows the country as it is set, not as the header names it.
    [`https://${Constants.MAGENTO_SERVER()}.com/rest/il-en/V1/carts/mine?`, undefined],
  ]);
});

test('an upload has the file first, then the active flag, then the payload', async () => {
  const file = { uri: 'file:///a.jpg', type: 'image/jpeg', name: 'a.jpg' };
  await sendNewRequest({
    ...get,
    method: 'POST',
    file,
    fileKey: 'imageFile',
    data: { active: 0, phr_id: 5 },
  });
  expect(appendFile).toHaveBeenCalledWith(expect.any(FormData), 'imageFile', file);
  const { body, headers } = sent()[0] ?? {};
  expect([...(body as FormData).entries()]).toEqual([
    ['imageFile', 'a.jpg'],
    ['active', '1'],
    ['active', '0'],
    ['phr_id', '5'],
  ]);
  expect(headers?.['Content-Type']).toBe('multipart/form-data');
});

test('which token a request carries', async () => {
  const member = token('member', 90);
  await saveJWT({ accessToken: member, refreshToken: token('refresh', 900) });
  await keyValue.set('magentoCustomerToken', 'store');
  Constants.oneTimeToken = 'once';
  await sendNewRequest({ link: 'carts', method: 'GET', server: 'magento' });
  await sendNewRequest({ ...get, data: { forceAnonymous: true, FC: 1 } });
  await sendNewRequest(get);
  await sendNewRequest(get);
  const requests = sent();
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
  Constants.forcePregnancy = false;
  expect(sent()[0]?.headers).toMatchObject({ 'app-name': 'patient', 'app-type': 'userApp' });
});

test('without a token, a request that needs one is not sent', async () => {
  expect(await sendNewRequest({ ...get, forceAuth: true })).toEqual({ code: 704 });
  expect(fetchMock).not.toHaveBeenCalled();
  expect(Constants.logTrack).toEqual([]);
});

describe('an access token that runs out', () => {
  const fresh = () => ({ accessToken: token('new', 120), refreshToken: token('new refresh', 900) });
  const refreshes = () => sent().filter(({ url }) => url.endsWith('members/refresh-token'));

  /** The server takes half a second for a refresh, and answers everything else at once. */
  function serve(reply: object, status = 200) {
    fetchMock.mockImplementation(async (url) => {
      if (!url.endsWith('members/refresh-token')) return new Response('{}');
      await new Promise((resolve) => setTimeout(resolve, 500));
      return new Response(JSON.stringify(reply), { status });
    });
  }

  test.each([
    [61, 0],
    [60, 1],
  ])('with %i whole minutes left: %i refreshes', async (minutes, expected) => {
    serve(fresh());
    await saveJWT({ accessToken: token('old', minutes), refreshToken: token('refresh', 11) });
    const reply = sendNewRequest(get);
    await jest.advanceTimersByTimeAsync(MINUTE);
    expect(await reply).toMatchObject({ code: 200 });
    expect(refreshes()).toHaveLength(expected);
  });

  test('ten requests at once cause one refresh, and a later one can cause the next', async () => {
    const pair = fresh();
    serve(pair);
    const refreshToken = token('refresh', 900);
    await saveJWT({ accessToken: token('old', 30), refreshToken });
    const replies = Promise.all(Array.from({ length: 10 }, () => sendNewRequest(get)));
    await jest.advanceTimersByTimeAsync(MINUTE);
    expect((await replies).map(({ code }) => code)).toEqual(Array(10).fill(200));
    expect(refreshes()).toHaveLength(1);
    expect(refreshes()[0]?.headers.Authorization).toBeUndefined();
    expect(JSON.parse(refreshes()[0]?.body as string)).toEqual({ token: refreshToken, forceAnonymous: true });
    expect([await getToken(), await getRToken()]).toEqual([pair.accessToken, pair.refreshToken]);

    jest.setSystemTime(Date.now() + 90 * MINUTE);
    const later = sendNewRequest(get);
    await jest.advanceTimersByTimeAsync(MINUTE);
    await later;
    expect(refreshes()).toHaveLength(2);
  });

  test.each([
    ['the server refuses', 900, 401, 1],
    ['the refresh token has ten minutes left', 10, 200, 0],
  ])('logs out when %s, for every waiting request', async (_, minutes, status, expected) => {
    serve(fresh(), status);
    await saveJWT({ accessToken: token('old', 30), refreshToken: token('refresh', minutes) });
    const replies = Promise.all([sendNewRequest(get), sendNewRequest(get)]);
    await jest.advanceTimersByTimeAsync(MINUTE);
    expect(await replies).toEqual([{ code: 704 }, { code: 704 }]);
    expect(refreshes()).toHaveLength(expected);
    expect([await getToken(), await getRToken()]).toEqual([undefined, undefined]);
  });

  describe.each<[string, () => Promise<Response>]>([
    ['no network', () => Promise.reject(new TypeError('Network request failed'))],
    ['no end', () => new Promise(() => {})],
    ['a 503', async () => new Response('{}', { status: 503 })],
    ['a 429', async () => new Response('{}', { status: 429 })],
    ['a hotel’s sign-in page', async () => new Response('<html>', { status: 403 })],
    ['a 200 without tokens', async () => new Response('{}')],
  ])('a renewal that meets %s', (_, renewal) => {
    async function ask(minutes: number) {
      const pair = { accessToken: token('old', minutes), refreshToken: token('refresh', 900) };
      await saveJWT(pair);
      fetchMock.mockImplementation(async (url) =>
        url.endsWith('refresh-token') ? renewal() : new Response('{}'),
      );
      const answers = Promise.all([sendNewRequest(get), sendNewRequest(get), freshAccessToken()]);
      await jest.advanceTimersByTimeAsync(MINUTE);
      expect([await getToken(), await getRToken()]).toEqual([pair.accessToken, pair.refreshToken]);
      const bearers = sent().flatMap(({ headers }) => headers.Authorization ?? []);
      return { answers: await answers, bearers, old: pair.accessToken };
    }

    test('goes on with a token that is still valid', async () => {
      const { answers, bearers, old } = await ask(30);
      expect(answers).toMatchObject([{ code: 200 }, { code: 200 }, old]);
      expect(bearers).toEqual([`Bearer ${old}`, `Bearer ${old}`]);
    });

    test('is a time-out for an expired one, and is tried again', async () => {
      const { answers, bearers } = await ask(-5);
      expect(answers).toMatchObject([{ data: { code: 408 } }, { data: { code: 408 } }, undefined]);
      expect(bearers).toEqual([]);

      const pair = fresh();
      answer(JSON.stringify(pair));
      expect(await freshAccessToken()).toBe(pair.accessToken);
    });
  });

  test('a logout while the refresh runs is not undone by its reply', async () => {
    serve(fresh());
    await saveJWT({ accessToken: token('old', 30), refreshToken: token('refresh', 900) });
    const refresh = checkJWT(getRefreshToken);
    await jest.advanceTimersByTimeAsync(200);
    logoutAction(jest.fn());
    await jest.advanceTimersByTimeAsync(MINUTE);
    await refresh;
    expect([await getToken(), await getRToken()]).toEqual([undefined, undefined]);
  });

  test('what waited for a member who has left is not sent for the next one', async () => {
    serve(fresh());
    await saveJWT({ accessToken: token('old', 30), refreshToken: token('refresh', 900) });
    const replies = Promise.all([sendNewRequest(get), sendNewRequest(get)]);
    await jest.advanceTimersByTimeAsync(200);
    logoutAction(jest.fn());
    const next = fresh();
    await saveJWT(next);
    await jest.advanceTimersByTimeAsync(MINUTE);
    expect(await replies).toEqual([{ code: 704 }, { code: 704 }]);
    expect(logoutAction).toHaveBeenCalledTimes(1);
    expect(await getToken()).toBe(next.accessToken);
  });

  test('a logout while the tokens are being stored removes both', async () => {
    saveJWT(fresh());
    logoutAction(jest.fn());
    await jest.advanceTimersByTimeAsync(0);
    expect([await getToken(), await getRToken()]).toEqual([undefined, undefined]);
  });

  test('the older entry of the refresh token serves when the store has none', async () => {
    serve(fresh());
    await saveJWT({ accessToken: token('old', 30), refreshToken: '' });
    await keyValue.set('jwtData', JSON.stringify({ refreshToken: token('older', 900) }));
    const reply = sendNewRequest(get);
    await jest.advanceTimersByTimeAsync(MINUTE);
    expect(await reply).toMatchObject({ code: 200 });
    await keyValue.remove('jwtData');
  });
});

test('neither the log nor the event of a failure holds a secret, and what is sent and returned stays whole', async () => {
  const secrets = { hash: 'SECRET-hash', password: "SECRET-'word", phone: '079' };
  const reply = { auth_key: 'SECRET-key', jwt: { accessToken: 'SECRET-access' }, name: 'Amal' };
  Constants.oneTimeToken = 'SECRET-once';
  answer(JSON.stringify(reply), 422);
  const result = await sendNewRequest({
    ...get,
    method: 'PUT',
    link: 'members/take-short-link/SECRET-hash',
    data: secrets,
  });
  const seen = JSON.stringify([Constants.logTrack, jest.mocked(trackEvent).mock.calls]);
  expect(seen).not.toContain('SECRET');
  expect(Constants.logTrack[0]).toMatchObject({ type: 'api', code: 422, request: { phone: '079' } });
  expect(Constants.logTrack[0]?.CURL).toMatch(/^curl -X PUT "https:.*" -H "Authorization: .* -d '\{.*\}'$/);
  expect(trackEvent).toHaveBeenCalledWith('API Error', expect.objectContaining({ code: 422, method: 'PUT' }));
  expect(result.data).toEqual(reply);
  expect(JSON.parse(sent()[0]?.body as string)).toEqual(secrets);
});
