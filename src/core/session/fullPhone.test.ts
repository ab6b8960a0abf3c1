import AsyncStorage from '@react-native-async-storage/async-storage';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { secureStore } from '#/platform/storage/secureStore';
import { signIn, store, tokenPair } from '#/testing/app';
import { getToken } from './secureStore';
import { logoutAction } from './session';
import { saveJWT } from './tokens';

let mockIsFull = false;
const full = () => Promise.reject(new Error('disk I/O error'));

jest.mock('react-native-mmkv', () => {
  const { createMMKV } = jest.requireActual('react-native-mmkv');
  return {
    createMMKV(config: object) {
      const real = createMMKV(config);
      return {
        ...real,
        set(key: string, value: string) {
          if (mockIsFull) throw new Error('Failed to set value');
          real.set(key, value);
        },
        remove: (key: string) => !mockIsFull && real.remove(key),
      };
    },
  };
});

function fill(): void {
  mockIsFull = true;
  for (const change of ['setItem', 'multiRemove'] as const)
    jest.spyOn(AsyncStorage, change).mockImplementation(full);
  for (const change of ['set', 'remove'] as const) jest.spyOn(secureStore, change).mockImplementation(full);
}

afterEach(() => {
  mockIsFull = false;
  jest.restoreAllMocks();
});

test('on a full phone a logout leaves nothing to whoever comes next', async () => {
  await signIn();
  storage.set('consultationPopUp', 5);
  await keyValue.set('SearchHistory', '["insomnia"]');
  fill();
  logoutAction(store.dispatch);
  expect(store.getState().loggedUser).toBeNull();
  expect([
    await getToken(),
    storage.getNumber('consultationPopUp'),
    await keyValue.get('SearchHistory'),
  ]).toEqual([undefined, undefined, null]);
});

test('what a full phone does not store is there until the app ends', async () => {
  fill();
  storage.set('expectedPayment', '{}');
  await keyValue.set('childSelected', '3');
  const pair = tokenPair('new');
  await saveJWT(pair);
  expect([storage.getString('expectedPayment'), await keyValue.get('childSelected')]).toEqual(['{}', '3']);
  expect(await getToken()).toBe(pair.accessToken);
});
