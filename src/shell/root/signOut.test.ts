import { getToken, setToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { loginUser } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { upward } from '#/core/upward';
import { httpFetch } from '#/platform/http';
import { keyValue } from '#/platform/keyValue';
import { signOut } from './signOut';

jest.mock('#/platform/http', () => ({ httpFetch: jest.fn(async () => new Response('{}')) }));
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

test('the server hears of it with the token that the phone no longer has', async () => {
  jest.useFakeTimers();
  const { store } = initReduxStore();
  Constants.store = store;
  store.dispatch(loginUser({ userId: 7 }));
  await setToken(`h.${btoa(JSON.stringify({ exp: Date.now() / 1000 + 3600 }))}.s`);
  const token = await getToken();
  await keyValue.set('bioAuthSettings', '{"active":true}');
  jest.spyOn(upward, 'getFCMToken').mockResolvedValue('push');

  await signOut(store.dispatch);
  await jest.advanceTimersByTimeAsync(100);

  expect(store.getState().loggedUser).toBeNull();
  expect(await getToken()).toBeUndefined();
  // Else the next start would ask a guest for a fingerprint.
  expect(await keyValue.get('bioAuthSettings')).toBeNull();
  const calls = jest.mocked(httpFetch).mock.calls.filter(([url]) => url.includes('members/logout'));
  expect(calls).toHaveLength(1);
  expect(calls[0]?.[1]).toMatchObject({
    headers: { Authorization: `Bearer ${token}` },
    body: expect.stringContaining('"registration_id":"push"'),
  });
});
