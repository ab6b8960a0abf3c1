import { setStoreToken } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { keyValue } from '#/platform/storage/keyValue';
import { pass, signIn, startWith, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { updateCart, updateWishList } from './cartRefresh';

const OLD = { items: [{ item_id: 1, sku: 'OLD' }] };
const NEW = { items: [{ item_id: 2, sku: 'NEW' }] };
const published = () => store.getState().ecommerceData;

beforeEach(async () => {
  await signIn();
  startWith({ ecommerceData: { cartData: OLD, customerWishList: { items: [] } } });
  await setStoreToken('customer');
});

test("a guest's cart reaches the callback, then the state, and is stored", async () => {
  network.answer('GET guest-carts/abc', NEW);
  const seen: unknown[] = [];
  await updateCart('abc', (cart) => seen.push(cart, published().cartData));
  expect(seen).toMatchObject([NEW, OLD]);
  expect(published().cartData).toMatchObject(NEW);
  expect(JSON.parse((await keyValue.get('cartData')) ?? '')).toMatchObject(NEW);
});

test('a member without a cart has an empty one, and a new one is made', async () => {
  const message = 'No such entity with %fieldName = %fieldValue';
  network.answer('GET carts/mine', status(404, { message, parameters: { fieldName: 'customerId' } }));
  network.answer('POST carts/mine', 5);
  await updateCart(0, null, true);
  await pass();
  expect(published().cartData).not.toHaveProperty('items');
  expect(network.sent('POST carts/mine')).toHaveLength(1);
});

test.each([
  ['no connection', offline],
  ['a broken reply', status(502, '<html>')],
  ['a refusal', status(500, { message: 'Down' })],
])('after %s the last cart and wish list stay', async (_, answer) => {
  network.answer('GET carts/mine', answer);
  network.answer('GET wishlist', answer);
  await Promise.all([updateCart(0, null, true), updateWishList()]);
  expect(published()).toMatchObject({ cartData: OLD, customerWishList: { items: [] } });
  expect(await keyValue.get('cartData')).toBeNull();
});

test('what arrives after a logout is not left for the next person', async () => {
  network.answer('GET carts/mine', after(500, NEW));
  network.answer('GET wishlist', after(500, NEW));
  updateCart(0, null, true);
  updateWishList();
  await pass(100);
  logoutAction(store.dispatch);
  await pass(500);
  expect(published()).toMatchObject({ cartData: null, customerWishList: null });
});
