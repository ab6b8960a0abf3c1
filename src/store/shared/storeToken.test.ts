/*
 * Drives asCustomer through a wishlist request and reads from the recorded network requests which
 * token each one carried. The network fake hands out its answers in the order given, so a second
 * token in the list shows up as soon as a second fetch is made.
 */
import { getMyWishList } from '#/core/endpoints';
import { getStoreToken, setStoreToken } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { asCustomer } from './storeToken';

/**
 * asCustomer knows a refusal by parameters.resources in the reply, not by the status 401.
 */
const refused = status(401, { message: 'Not for %resources.', parameters: { resources: 'self' } });
const bearers = () =>
  network.requests
    .filter(({ operation }) => operation === 'GET wishlist')
    .map(({ headers }) => headers.Authorization);

/**
 * All requests start before the clock moves on, so each finds the store of tokens in the same
 * state.
 */
async function ask(times: number) {
  const replies = Promise.all(Array.from({ length: times }, () => asCustomer(getMyWishList)));
  await pass();
  return replies;
}

beforeEach(() => signIn());

test('requests that set out together share one token', async () => {
  network.answer('GET order/generate-token', { token: 'first' }, { token: 'second' });
  network.answer('GET wishlist', { items: [] });
  await ask(2);
  await ask(1);
  expect(bearers()).toEqual(['Bearer first', 'Bearer first', 'Bearer first']);
});

// In the second case the new token is refused as well: the caller gets that refusal, and no third
// request follows.
test.each([
  [{ items: [] }, { items: [] }],
  [refused, { parameters: { resources: 'self' } }],
])('a refused token is replaced, and the request is repeated once', async (second, expected) => {
  await setStoreToken('old');
  network.answer('GET order/generate-token', { token: 'new' });
  network.answer('GET wishlist', refused, second);
  expect(await ask(1)).toMatchObject([expected]);
  expect(bearers()).toEqual(['Bearer old', 'Bearer new']);
});

test('a token that arrives after the logout is neither kept nor used', async () => {
  network.answer('GET order/generate-token', after(1000, { token: 'late' }));
  const reply = asCustomer(getMyWishList);
  await pass();
  logoutAction(store.dispatch);
  // The token arrives only now, in a session that has ended.
  await pass(1000);
  expect(await reply).toEqual({ code: 704 });
  await signIn();
  expect(await getStoreToken()).toBeUndefined();
});

test("a token is its member's alone, and ends with the logout", async () => {
  await setStoreToken('amal');
  await signIn({ userId: 8 });
  expect(await getStoreToken()).toBeUndefined();
  await signIn();
  expect(await getStoreToken()).toBe('amal');
  logoutAction(store.dispatch);
  await signIn();
  expect(await getStoreToken()).toBeUndefined();
});
