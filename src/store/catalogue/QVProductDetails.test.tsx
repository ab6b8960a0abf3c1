/*
 * Drives the product page against a faked network and checks what is sent, what is shown and which
 * screen is on top. Most care goes to the cart: a unit must not be added twice when answers are
 * slow or lost, and a failure must not be reported as success. The later tests cover similar
 * products, prices and the wish-list heart. Answers given for one request are used in turn, so
 * their order in network.answer tells the story of a test.
 */
import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { loginAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { type Answer, after, network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { cart, noSuchCart, product } from '#/testing/shop';
import { QVProductDetails } from './QVProductDetails';

/**
 * A has two linked products, which the page lists as similar ones, each with a cart button of its
 * own such as cart_B.
 */
const linked = product('A', { product_links: [{ linked_product_sku: 'B' }, { linked_product_sku: 'C' }] });
const open = (item = product('A')) => showScreen(QVProductDetails, { item });
const onTop = () => openScreens().at(-1)?.name;
const ADDED = 'The product is in your cart';

// A plain sentence from the store is shown as it stands, but one with an unfilled pattern such as
// %1 gives way to the general error text.
test.each([
  [
    status(400, { message: 'Product that you are trying to add is not available.' }),
    'Sorry, this product is not available',
  ],
  [status(400, { message: 'Only 2 are left.' }), 'Only 2 are left.'],
  [status(400, { message: 'Cart %1 is locked.', parameters: ['7'] }), 'Error, Please try again'],
  [offline, expect.stringMatching(/connect/i)],
])('what the store has not taken is not called added, and opens no cart', async (answer, text) => {
  await signIn();
  network.answer('POST carts/mine/items', answer);
  await open();
  await press('Buy Now');
  expect(alertText()).toEqual(text);
  expect(screen.queryByText(ADDED)).toBeNull();
  expect(onTop()).toBe('QVProductDetails');
});

test('a member without a cart gets one, and buys the chosen quantity', async () => {
  await signIn();
  // The first try to add is told that there is no cart, and the second is accepted after the cart
  // has been made. That is why the last request is the one compared.
  network.answer('POST carts/mine/items', noSuchCart('customerId'), { item_id: 1 });
  await open();
  // The minus at 1 has no effect, so the steps go 1, 1, 2, 3 and the order is for 3.
  for (const step of ['minus', 'plus', 'plus']) await press(`quantity_${step}`);
  await press('Buy Now');
  expect(network.sent('POST carts/mine')).toHaveLength(1);
  expect(network.sent('POST carts/mine/items').at(-1)).toEqual({ cartItem: { sku: 'A', qty: 3 } });
  expect(onTop()).toBe('QVMyCart');
});

test('what was just put into the cart is not put in once more by who buys it', async () => {
  await signIn();
  network.answer('POST carts/mine/items', { item_id: 65 });
  network.answer('GET carts/mine', after(3000, cart({ A: 1 })));
  await open();
  // The cart takes 3 seconds to be read, so this Buy Now comes while the first addition is still
  // being settled. It must not send the product again, and neither must the one after the wait.
  for (const name of ['Add To Cart', 'Buy Now']) await press(name);
  await pass(3000);
  await press('Buy Now');
  expect([network.sent('POST carts/mine/items').length, onTop()]).toEqual([1, 'QVMyCart']);
});

test.each([null, 'lost'])(
  'products that a guest adds at once go into one new cart (stored: %s)',
  async (stored) => {
    if (stored) await keyValue.set('magentoGuestCart', stored);
    // Both products are pressed before the new cart's id arrives. If each asked for a cart of its
    // own, one of them would land in the second cart and the count below would be 1.
    network.answer('POST guest-carts', after(2000, '"fresh"'), '"second"');
    // A stored id that the store no longer knows has to be replaced by the same single new cart.
    network.answer('POST guest-carts/lost/items', noSuchCart('cartId'));
    network.answer('POST guest-carts/fresh/items', { item_id: 1 });
    network.answer('GET guest-carts/fresh', cart({ A: 1, B: 1 }));
    await open(linked);
    await press('Add To Cart');
    await press('cart_B');
    await pass(2000);
    expect(network.sent('POST guest-carts/fresh/items')).toHaveLength(2);
    expect(screen.getByLabelText('Shopping cart, 2')).toBeTruthy();
    expect(screen.getByLabelText('Remove from the cart: Product B')).toBeTruthy();
    expect(screen.getByText(ADDED)).toBeTruthy();
  },
);

test.each([
  ['at once', []],
  ['at the next try', [offline, offline]],
])('units whose answer was lost are found in the cart %s, and are not added twice', async (_, failures) => {
  await signIn();
  // The cart holds 2 units before the press. Finding 3 afterwards proves that the unit arrived
  // although its answer was lost.
  network.answer('GET carts/mine', cart({ A: 2 }));
  await open();
  network.answer('POST carts/mine/items', offline);
  // In the second case two reads of the cart fail before one succeeds, so the doubt is settled at
  // the next press. The cast states that the spread list holds at least one answer.
  network.answer('GET carts/mine', ...([...failures, cart({ A: 3 })] as [Answer]));
  await press('Add To Cart');
  if (failures.length > 0) {
    expect(screen.queryByText(ADDED)).toBeNull();
    await press('alert_action_0');
    await pass(500);
    await press('Add To Cart');
  }
  expect(screen.getByText(ADDED)).toBeTruthy();
  expect(screen.getByLabelText('Shopping cart, 3')).toBeTruthy();
  expect(network.sent('POST carts/mine/items')).toHaveLength(1);
});

test('another product is added although the first is in doubt', async () => {
  await signIn();
  await open(linked);
  network.answer('POST carts/mine/items', offline, { item_id: 66 });
  // The first read of the cart fails and leaves A in doubt. That must not hold back B, which is
  // sent without an alert.
  network.answer('GET carts/mine', offline, cart({ A: 1 }));
  await press('Add To Cart');
  await press('alert_action_0');
  await pass(500);
  await press('cart_B');
  expect(alertText()).toBeUndefined();
  expect(network.sent('POST carts/mine/items').map((sent) => Object(sent?.cartItem).sku)).toEqual(['A', 'B']);
});

test('a similar product takes the page afresh, and without links of its own asks for none', async () => {
  await open(linked);
  await press('quantity_plus');
  await press('product_B');
  expect(screen.getByRole('header', { name: 'Product B' })).toBeTruthy();
  expect(screen.getByTestId('quantity')).toHaveTextContent('1');
  expect(screen.queryByText('Similar products')).toBeNull();
  // The one request is for the links of A. B has no links and therefore adds none.
  expect(network.sent('GET products')).toHaveLength(1);
  expect(openScreens()).toHaveLength(1);
});

test('prices wait for the rate, and an offer stands beside the regular price', async () => {
  network.answer(
    'GET directory/currency',
    after(1000, {
      default_display_currency_code: 'JOD',
      exchange_rates: [{ currency_to: 'JOD', rate: 0.5 }],
    }),
  );
  // The dates lie far apart so that the offer holds on whatever day the test runs. At the rate of
  // 0.5 its 7 becomes 3.500, and the regular 10 becomes 5.000.
  const offer = { special_price: '7', special_from_date: '2000-01-01', special_to_date: '2999-01-01' };
  const custom_attributes = Object.entries(offer).map(([attribute_code, value]) => ({
    attribute_code,
    value,
  }));
  await open(product('A', { custom_attributes }));
  expect(screen.queryByText(/JOD|NaN/)).toBeNull();
  await pass(1000);
  expect(screen.getByText('3.500 JOD')).toBeTruthy();
  expect(screen.getByText('5.000 JOD')).toHaveStyle({ textDecorationLine: 'line-through' });
});

test("a guest's heart is kept for the sign-in that it opens", async () => {
  network.answer('POST wishlist', true);
  await open();
  await press('product_heart');
  // Nothing more is pressed after the sign-in, so the request below comes from the heart that was
  // remembered.
  act(() => loginAction(store.dispatch, { userId: 7 }));
  await pass();
  expect(network.sent('POST wishlist')).toEqual([{ item: { product: 65, qty: 1 } }]);
});

test("prices follow the user into another country's currency", async () => {
  await open();
  network.answer('GET directory/currency', {
    default_display_currency_code: 'SAR',
    exchange_rates: [{ currency_to: 'SAR', rate: 2 }],
  });
  // The new country alone does not redraw the price. The event makes the page read the rate again,
  // and 10 at a rate of 2 becomes 20.000.
  Constants.COUNTRY_CODE = 'SA';
  act(() => events.emit('countryCodeChanged'));
  await pass();
  expect(screen.getByText('20.000 SAR')).toBeTruthy();
});
