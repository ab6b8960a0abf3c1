import { Constants } from '#/core/settings/constants';
import { secureStore as platformStore } from '#/platform/storage/secureStore';
import {
  getFromChain,
  getRToken,
  getToken,
  readFromChain,
  removeTokens,
  setRToken,
  setToken,
} from './secureStore';

jest.mock('#/platform/storage/secureStore', () => {
  const entries = new Map<string, string>();
  // Reads are quick and would overtake what was asked for before them.
  const slowly = async (operation: () => void) => {
    for (let turn = 0; turn < 9; turn += 1) await null;
    operation();
  };
  return {
    secureStore: {
      get: jest.fn((name: string) => Promise.resolve(entries.get(name) ?? null)),
      set: jest.fn((name: string, text: string) => slowly(() => entries.set(name, text))),
      remove: jest.fn((name: string) => slowly(() => entries.delete(name))),
    },
  };
});

beforeEach(removeTokens);

test('the store is read once, for a guest too', async () => {
  expect([await getToken(), await getToken()]).toEqual([undefined, undefined]);
  expect(platformStore.get).toHaveBeenCalledTimes(1);
  await setToken('access');
  expect([await getToken(), await getToken()]).toEqual(['access', 'access']);
  expect(platformStore.get).toHaveBeenCalledTimes(2);
});

test('a guest request right after a logout that nobody waits for finds no token', async () => {
  await setToken('access');
  await setRToken('refresh');
  const early = getToken();
  removeTokens();
  const [token, refreshToken] = await Promise.all([getToken(), getRToken(), early]);
  expect([token, refreshToken, Constants.bearerToken]).toEqual([undefined, undefined, undefined]);
});

test('a store that fails counts as empty, except for who must know the difference', async () => {
  jest.mocked(platformStore.get).mockRejectedValue(new Error('locked'));
  expect(await getToken()).toBeUndefined();
  expect(await getFromChain('sendBirdFCM')).toBeUndefined();
  await expect(readFromChain('sendBirdFCM')).rejects.toThrow('locked');
});
