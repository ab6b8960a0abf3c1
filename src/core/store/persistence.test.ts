import AsyncStorage from '@react-native-async-storage/async-storage';
import { getToken, removeTokens } from '#/core/session/secureStore';
import { endedSession } from '#/core/session/session';
import { saveJWT } from '#/core/session/tokens';
import { upward } from '#/core/upward';
import type { Entry } from '#/platform/storage/entries';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { secureStore } from '#/platform/storage/secureStore';
import { pass, tokenPair } from '#/testing/app';
import { loginUser } from './actions';
import { initReduxStore } from './store';

const start = async () => {
  const { store, restored } = initReduxStore();
  await restored;
  return store;
};

afterEach(() => jest.restoreAllMocks());

test('whose tokens a full phone could not keep has a session that has run out, and has not chosen to leave', async () => {
  const offered = jest.spyOn(upward, 'offerSignInAgain');
  const phone = await start();
  const set = secureStore.set;
  jest
    .spyOn(secureStore, 'set')
    .mockImplementation((name, text) =>
      name.endsWith('credentials') ? Promise.reject(new Error('No room')) : set(name, text),
    );
  await saveJWT(tokenPair());
  phone.dispatch(loginUser({ userId: 7, phone: '962790000001' }));
  await pass(1000);
  // They were in memory, which ends with the app.
  removeTokens();
  expect((await start()).getState().loggedUser).toBeNull();
  expect(offered.mock.calls).toEqual([[{ userId: 7 }]]);
  expect(endedSession()).toEqual({ userId: 7 });
});

test('a restored iPhone has the member’s files without their key, and asks them to sign in again', async () => {
  const offer = jest.fn();
  const offered = jest.spyOn(upward, 'offerSignInAgain').mockReturnValue(offer);
  const oldPhone = await start();
  await saveJWT(tokenPair());
  oldPhone.dispatch(loginUser({ userId: 7 }));
  await pass(1000);
  storage.set('root', 'sealed with a key that is not in the backup');
  await start();
  expect([offered.mock.calls.length, offer.mock.calls.length]).toEqual([1, 1]);
  // Whoever has not signed in since is not asked at every start.
  await start();
  expect(offer).toHaveBeenCalledTimes(1);
});

test.each<[string, string | undefined, Entry[], Entry[]]>([
  ['a damaged snapshot', '{"loggedUser', ['memberMobile', 'pregnancyInfo', 'childSelected'], []],
  ['a damaged snapshot, with no sign of whose it was', 'null', ['pregnancyInfo'], []],
  ['a member’s lost snapshot', undefined, ['memberMobile', 'pregnancyInfo', 'childSelected'], []],
  ['a guest’s own due date', undefined, ['pregnancyInfo'], ['pregnancyInfo']],
])('what a start as a guest keeps after %s', async (_, snapshot, entries, kept) => {
  if (snapshot) storage.set('root', snapshot);
  else storage.delete('root');
  for (const entry of entries) await keyValue.set(entry, '{"id":1}');
  await saveJWT(tokenPair());

  await initReduxStore().restored;
  await pass();
  expect(await AsyncStorage.getAllKeys()).toEqual(kept);
  expect(await getToken()).toBeUndefined();
});
