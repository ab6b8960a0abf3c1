/*
 * Drives the cart screen against a faked network, from a press on a button to the requests sent
 * and the screen opened. The first group starts as a guest, whose stored cart is merged into the
 * member's after a sign-in; the second starts signed in and covers quantities, addresses, currency
 * and failed reads. Time is moved on with `pass`, so a test can look at the screen while a reply
 * is still under way.
 */
import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { goBack } from '#/core/navigation';
import { loginCallback } from '#/core/session/loginCallback';
import { loginAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { updateCartItems } from '#/core/store/actions';
import { keyValue } from '#/platform/storage/keyValue';
import { confirmEcommerceOrder } from '#/store/checkout/placeOrder';
import { checkCurrency } from '#/store/shared/currency';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { cart, noSuchCart, product } from '#/testing/shop';
import { sheetState } from '#/ui/overlays/QVActionSheet';
import { QVMyCart } from './QVMyCart';

const MERGE = 'POST customer/merge-guest-cart';

/**
 * Tells the sheets apart by how they are built: one with a custom view counts as the list of
 * addresses, another as a notice.
 */
function openSheet() {
  const { open, sheet } = sheetState.get();
  return open ? (sheet?.customView ? 'addresses' : 'notice') : 'none';
}

// The total of 30 is what the orders below are expected to carry. A test that needs other replies
// answers the same path again, and the later answer holds.
beforeEach(() => {
  network.answer('GET carts/mine/totals', { grand_total: 30 });
  network.answer('GET order/addresses', []);
  Constants.MOVE_ADDRESS_FLOW_TO_END = true;
});

describe("a guest's checkout", () => {
  beforeEach(async () => {
    await keyValue.set('magentoGuestCart', 'mine-as-guest');
    network.answer('GET guest-carts/{id}', cart({ A: 2, C: 1 }));
    network.answer('GET guest-carts/{id}/payment-information', { totals: { grand_total: 12.5 } });
    await showScreen(QVMyCart);
    // The total comes in the user's currency, a row's price does not.
    expect(screen.getByTestId('cart_total')).toHaveTextContent('12.500 JOD');
    expect(screen.getAllByText('5.000 JOD')).toHaveLength(2);
    await press('Confirm order');
  });

  // The columns are the merge's answer, the member's units afterwards, the sheet, the guest cart
  // id still stored, and the alert. The guest has A 2 and C 1, the member A 1 and C 1 beforehand.
  // So with no reply, A 3 and C 2 are the full sums and prove the merge, while A 1 and C 1 show
  // that nothing has moved, and the id must stay for another try.
  test.each([
    ['nothing else', true, { A: 3 }, 'addresses', null, undefined],
    ['other products', true, { A: 2, B: 1 }, 'notice', null, undefined],
    ['a refusal', status(500, { message: 'Try later.' }), { B: 1 }, 'none', 'mine-as-guest', 'Try later.'],
    [
      'an error after a part of it',
      status(500),
      { A: 2 },
      'none',
      'mine-as-guest',
      'Error, Please try again',
    ],
    ['an empty reply', status(502), {}, 'none', 'mine-as-guest', 'Error, Please try again'],
    ['no reply, though it has happened', offline, { A: 3, C: 2 }, 'addresses', null, undefined],
    [
      'no reply, and no units',
      offline,
      { A: 1, C: 1 },
      'none',
      'mine-as-guest',
      expect.stringMatching(/connect/),
    ],
    ['a lost guest cart', noSuchCart('cartId'), {}, 'none', null, undefined],
  ])('merges once, and meets %s', async (_, answer, units, sheet, keptId, alert) => {
    // The merge takes 3000 ms, and the screen is looked at after 1000, when the sign-in has closed
    // but the merge is still running. The cart is answered in turn: first as it was, then with the
    // merged units.
    network.answer(MERGE, after(3000, answer));
    network.answer('GET carts/mine', cart({ A: 1, C: 1 }), cart(units));
    Constants.isLeavingSignIn = true;
    act(() => loginAction(store.dispatch, { userId: 7 }));
    await pass(1000);
    act(goBack);
    act(loginCallback);
    expect(screen.queryByText('Confirm order')).toBeNull();
    await pass(2000);
    await pass();

    // Both the login and the callback after it have run by now, yet only one merge may be sent, or
    // the guest's units would be added twice.
    expect(network.sent(MERGE)).toEqual([{ guestQuoteId: 'mine-as-guest' }]);
    expect([openSheet(), await keyValue.get('magentoGuestCart'), alertText()]).toEqual([
      sheet,
      keptId,
      alert,
    ]);
    // A kept id means that the guest's products still wait to be merged, so the page must not call
    // the cart empty.
    if (keptId) expect(screen.queryByText('There are no products added to the cart')).toBeNull();
  });

  // Going back without a login has to end the waiting state, or the button would stay hidden.
  test('that is given up leaves the cart', async () => {
    act(goBack);
    expect(screen.getByText('Confirm order')).toBeTruthy();
  });
});

describe("a member's cart", () => {
  beforeEach(async () => {
    await signIn();
    network.answer('GET carts/mine', cart({ A: 2 }));
  });

  // The plus is sent as one more unit by POST, the minus as the whole new quantity by PUT. The PUT
  // carries 2 - 1 = 1, counted from what the store holds and not from the refused 3.
  test('shows a new quantity at once, takes one change at a time, and ends with what the store holds', async () => {
    network.answer('POST carts/mine/items', after(500, status(400, { message: 'No more left.' })));
    network.answer('PUT carts/mine/items/65', { item_id: 65 });
    await showScreen(QVMyCart);
    await press('quantity_plus');
    expect(screen.getByTestId('quantity')).toHaveTextContent('3');
    await pass(2000);
    expect(alertText()).toBe('No more left.');
    await press('OK');
    await press('Remove from the cart: Product A');
    // The row is still there after the press on remove, and shows the store's 2 again.
    expect(screen.getByTestId('quantity')).toHaveTextContent('2');

    await pass(1000);
    await press('quantity_minus');
    expect(network.sent('POST carts/mine/items')).toEqual([{ cartItem: { sku: 'A', qty: 1 } }]);
    expect(network.sent('PUT carts/mine/items/65')).toMatchObject([
      { cartItem: { item_id: 65, qty: 1, quote_id: 'q' } },
    ]);
    // This test stores no guest cart, so there is nothing to merge.
    expect(network.sent(MERGE)).toEqual([]);
  });

  test('lists and removes a product that the store no longer describes', async () => {
    const [known, gone] = cart({ A: 2, B: 1 }).items;
    network.answer(
      'GET carts/mine',
      { items: [known, { ...gone, name: 'Old cream', price: 8 }] },
      cart({ A: 2 }),
    );
    // The answer leaves B out, so its row is built from the cart line alone: the name given there,
    // and the price of 8 converted to 4.000 JOD.
    network.answer('GET products', { items: [product('A')] });
    network.answer('DELETE carts/mine/items/66', true);
    await showScreen(QVMyCart);
    expect(screen.getByText('4.000 JOD')).toBeTruthy();
    await press('Remove from the cart: Old cream');
    expect(network.sent('DELETE carts/mine/items/66')).toHaveLength(1);
    expect(screen.queryByText('Old cream')).toBeNull();
    expect(screen.getByText('Product A')).toBeTruthy();
  });

  test('is ordered to the address that was chosen', async () => {
    const address = (id: number, city: string) => ({ id, city, street: ['Home', '31.9,35.9'] });
    network.answer('GET order/addresses', [address(4, 'Irbid'), address(5, 'Karak')]);
    // The chosen address is read again by its id, and that reply becomes the order's `mapData`.
    network.answer('GET orders/address/5', address(5, 'Karak'));
    await showScreen(QVMyCart);
    await press('Confirm order');
    await pass(3500);
    await press('address_5');
    expect(openScreens().at(-1)).toMatchObject({
      name: 'QVConfirmOrder',
      params: { addressId: 5, mapData: { id: 5 }, total: 30 },
    });
  });

  test('goes straight to the address of this run as it is now, with the total of now', async () => {
    // Only the id is remembered, so the street has to come from the reply below, and no sheet is
    // needed.
    Constants.currentAddress = { addressId: 5 };
    network.answer('GET orders/address/5', { id: 5, city: 'Irbid', street: ['Moved'] });
    await showScreen(QVMyCart);
    await press('Confirm order');
    expect(openScreens().at(-1)).toMatchObject({
      name: 'QVConfirmOrder',
      params: { addressId: 5, mapData: { street: ['Moved'] }, total: 30 },
    });
  });

  test('asks for the address again once the cart before was ordered', async () => {
    Constants.currentAddress = { addressId: 5 };
    network.answer('POST carts/mine/payment-information', 9);
    network.answer('GET order/history', []);
    network.answer('GET order/addresses', [{ id: 4, city: 'Karak', street: ['Home'] }]);
    // Placing this order must drop address 5, so that the next checkout opens the sheet again.
    await confirmEcommerceOrder({}, 'cashondelivery');
    await showScreen(QVMyCart);
    await press('Confirm order');
    await pass(3500);
    expect(screen.getByTestId('address_4')).toBeTruthy();
  });

  test('asks for another address when that of this run was deleted on another phone', async () => {
    Constants.currentAddress = { addressId: 5 };
    network.answer('GET orders/address/5', status(404));
    network.answer('GET order/addresses', [{ id: 4, city: 'Karak', street: ['Home'] }]);
    await showScreen(QVMyCart);
    await press('Confirm order');
    await pass(3500);
    // The 404 must not lead on to the confirmation: the cart stays on top, with the sheet over it.
    expect(openScreens().at(-1)?.name).toBe('QVMyCart');
    expect(screen.getByTestId('address_4')).toBeTruthy();
  });

  test('gets its prices when the rate comes late, and its total anew in another country', async () => {
    const inRiyals = {
      default_display_currency_code: 'SAR',
      exchange_rates: [{ currency_to: 'SAR', rate: 5 }],
    };
    network.answer('GET directory/currency', offline);
    await showScreen(QVMyCart);
    // Without a rate the row shows a placeholder and not an unconverted number.
    expect(screen.getByTestId('price_unknown')).toBeTruthy();

    Constants.COUNTRY_CODE = 'SA';
    network.answer('GET directory/currency', inRiyals);
    network.answer('GET carts/mine/totals', { grand_total: 100 });
    await act(checkCurrency);
    // The product's 10 at the new rate of 5 gives 50.
    expect(screen.getByText('50.000 SAR')).toBeTruthy();
    // The lines have not changed, so it is the event that makes the total be read again, from 30
    // to 100.
    act(() => events.emit('countryCodeChanged'));
    await pass();
    expect(screen.getByTestId('cart_total')).toHaveTextContent('100.000 SAR');
  });

  test('that could not be read gives no place to that of before the sign-in, and comes with the line', async () => {
    // Puts an older cart into the state first; after the failed read its quantity of 1 must not
    // appear.
    store.dispatch(updateCartItems(cart({ A: 1 })));
    network.answer('GET carts/mine', offline, cart({ A: 3 }));
    await showScreen(QVMyCart);
    expect(screen.queryByTestId('quantity')).toBeNull();
    act(() => events.emit('lineIsBack'));
    await pass();
    expect(screen.getByTestId('quantity')).toHaveTextContent('3');
  });

  test('that could not be read is not called empty', async () => {
    network.answer('GET carts/mine', offline, cart({}));
    await showScreen(QVMyCart);
    await press('Retry');
    expect(screen.getByText('There are no products added to the cart')).toBeTruthy();
    // An empty cart has no SKUs to ask about.
    expect(network.sent('GET products')).toEqual([]);
  });
});
