import { getToken } from '#/core/session/secureStore';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, signIn, store } from '#/testing/app';
import { network } from '#/testing/network';
import { signOut } from './signOut';

test('the server hears of it with the token that the phone no longer has', async () => {
  await signIn();
  network.answer('POST members/logout', {});
  const token = await getToken();
  await keyValue.set('bioAuthSettings', '{"active":true}');
  jest.spyOn(upward, 'getFCMToken').mockResolvedValue('push');

  await signOut(store.dispatch);
  await pass(100);

  expect(store.getState().loggedUser).toBeNull();
  expect(await getToken()).toBeUndefined();
  // Else the next start would ask a guest for a fingerprint.
  expect(await keyValue.get('bioAuthSettings')).toBeNull();
  expect(network.requests.filter(({ operation }) => operation === 'POST members/logout')).toMatchObject([
    { headers: { Authorization: `Bearer ${token}` }, data: { registration_id: 'push' } },
  ]);
});
