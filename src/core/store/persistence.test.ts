import AsyncStorage from '@react-native-async-storage/async-storage';
import { getToken } from '#/core/session/secureStore';
import { saveJWT } from '#/core/session/tokens';
import type { Entry } from '#/platform/storage/entries';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, tokenPair } from '#/testing/app';
import { initReduxStore } from './store';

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
