/*
 * Runs the confirmation screen against a faked network, with a clock that pass moves on. The
 * central rule is that an order is sent once: slow answers, lost answers, leaving the screen and
 * restarting the app must not lead to an unwanted second one. The first group covers
 * prescriptions, the second the store's cart, and the tests after them cover orders whose answer
 * never reached the member. Most tests count the requests sent and then look at the top screen,
 * because either alone could hide a mistake.
 */
import { act, screen } from '@testing-library/react-native';
import { goBack, navigate } from '#/core/navigation';
import { masked } from '#/core/service/masking';
import { removeTokens, setStoreToken } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { updateCartItems } from '#/core/store/actions';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import type { CheckoutParams } from './checkoutParams';
import { QVConfirmOrder } from './QVConfirmOrder';

const PLACE = 'POST order/place-order';
const PLACE_CART = 'POST carts/mine/payment-information';
const METHODS = 'GET order/payment-methods';
const PLACED = { order_id: 2 };
/**
 * Nine seconds leave time to go away, log out or restart while the request is still open.
 */
const SLOWLY_PLACED = after(9000, PLACED);
const CASH = { code: 'cashondelivery', title: 'Cash' };
const CARD = { code: 'debitcardondelivery', title: 'Card' };
/**
 * The screen does not offer this one. Alone in a reply, it stands for having no usable method.
 */
const OTHER = { code: 'banktransfer', title: 'Transfer' };
/**
 * The segments add up: 10.01 and 2 make the 12.01 that the tests look for on the screen.
 */
const TOTALS = {
  totals: {
    total_segments: [
      { code: 'subtotal', title: 'Items', value: 10.01 },
      { code: 'shipping', title: 'Delivery', value: 2 },
      { code: 'grand_total', title: 'Total', value: 12.01 },
    ],
  },
};
/**
 * A different total makes the order differ from the one with TOTALS, though consultation and
 * address are the same.
 */
const CHEAPER = { totals: { total_segments: [{ code: 'grand_total', title: 'Total', value: 9 }] } };
const prescription = { consultation_id: 5, addressId: 7 };
/**
 * The second entry of street repeats the coordinates, and region is a nested record. Both matter
 * for the address that is sent.
 */
const mapData = {
  id: 7,
  city: 'Riyadh',
  street: ['Home', '24.7,46.6', 'King Road'],
  region: { region: 'Olaya' },
  telephone: '966 500000002',
  latitude: '24.7',
  longitude: '46.6',
};
const cart = { fromEcommerce: true, mapData };

/**
 * The short wait lets answers without a delay arrive, so the bill and the methods are there before
 * the first press.
 */
async function open(params: CheckoutParams) {
  await showScreen(QVConfirmOrder, params);
  await pass(300);
}
const confirm = () => press('Confirm order');
const top = () => openScreens().at(-1);

beforeEach(async () => {
  await signIn();
  // The plus and the ampersand have a meaning in a query string, so this token shows whether it is
  // encoded on its way into an address.
  await setStoreToken('a+b&c');
  // Constants is one shared object. The single city in the list decides where delivery is
  // possible, and noGoogleServices keeps the map out of the address card.
  Object.assign(Constants, {
    COUNTRY_CODE: 'SA',
    DRUG_DELIVERY_CITIES_NAME: ['riyadh'],
    noGoogleServices: true,
  });
  network.answer('GET directory/currency', {
    default_display_currency_code: 'SAR',
    exchange_rates: [{ currency_to: 'SAR', rate: 1 }],
  });
  network.answer(METHODS, [OTHER, CASH, CARD]);
  network.answer('POST order/shipping', TOTALS);
  network.answer('POST carts/mine/shipping-information', TOTALS);
  network.answer('GET carts/mine', { items: [] });
  network.answer('GET order/pharmacy-info', { in_range: true });
  // One older order is in the history from the start. An order with the id 2 that turns up later
  // therefore counts as new.
  network.answer('GET order/history', [{ entity_id: 1 }]);
});

describe("a prescription's order", () => {
  // Card is preferred to Cash although it comes last in the reply. With nothing but Transfer a
  // prescription cannot be ordered, so no request is expected.
  test.each([
    [[OTHER, CASH, CARD], ['debitcardondelivery']],
    [[OTHER, CASH], ['cashondelivery']],
    [[OTHER], []],
  ])('with the methods %j is paid by %j', async (methods, sent) => {
    network.answer(METHODS, methods);
    network.answer(PLACE, PLACED);
    await open(prescription);
    await confirm();
    expect(screen.queryByText('Transfer')).toBeNull();
    expect(network.sent(PLACE).map((order) => order?.payment_method_code)).toEqual(sent);
  });

  test('waits for its totals, which can be asked for again, and is sent once', async () => {
    // The first request for the totals is refused and the second succeeds, which is what the retry
    // below relies on.
    network.answer('POST order/shipping', status(422, [{ message: 'This time is taken' }]), TOTALS);
    network.answer(PLACE, after(2000, PLACED));
    await open(prescription);
    expect(alertText()).toBe('This time is taken');
    await press('alert_action_0');
    await pass(500);
    await confirm();
    // Without a bill the button is disabled, so the press has sent nothing.
    expect(network.sent(PLACE)).toEqual([]);

    await press('btn_connectionFailedRetry');
    await pass(300);
    expect(screen.getByText('12.01 SAR')).toBeTruthy();
    // Cash has to replace the preselected Card. The second confirmation falls into the 2 seconds
    // in which the first is still open, and it must add no request.
    await press('Cash');
    await confirm();
    await confirm();
    await pass(2000);
    expect(network.sent(PLACE)).toEqual([
      { consultation_id: 5, address_id: 7, payment_method_code: 'cashondelivery' },
    ]);
    expect(top()).toMatchObject({
      name: 'QVOrderSubmitted',
      params: {
        totalAmount: 12.01,
        subtotal: 10.01,
        shipping_incl_tax: 2,
        selectedPaymentMethod: 'cashondelivery',
      },
    });
  });

  test('is not placed again by someone who comes back from its payment page', async () => {
    // An answer with an address to go to means that the order exists but is still to be paid
    // there.
    network.answer(PLACE, { redirect_url: 'https://pay.test/1' });
    await open(prescription);
    await confirm();
    await pressBack();
    await confirm();
    expect(top()).toMatchObject({
      name: 'QV3DSecurePaymentVC',
      params: { webViewUrl: 'https://pay.test/1' },
    });
    // What is paid there is not paid on delivery, whatever was ticked.
    expect(top()?.params).not.toHaveProperty('selectedPaymentMethod');
    // The second confirmation opened the same page again without placing anything, and the success
    // was reported a single time.
    expect(network.sent(PLACE)).toHaveLength(1);
    expect(tracked('Order Confirmed')).toMatchObject([{ status: 'success' }]);
  });

  test('is not placed again by someone who leaves and returns while it is on its way', async () => {
    network.answer(PLACE, SLOWLY_PLACED);
    await open(prescription);
    // Closes the screen that open has shown, so that each round below mounts a new one with no
    // memory of the last.
    act(goBack);
    // The first round sends the order. The second confirms from a new screen one second later,
    // while the answer is still out, and must join the waiting order instead of sending another.
    for (const _ of ['first', 'second']) {
      act(() => navigate('QVConfirmOrder', prescription));
      await pass(1000);
      await confirm();
      act(goBack);
    }
    await pass(9000);
    expect(network.sent(PLACE)).toHaveLength(1);
    // The answer arrives after its screen has been left, and the member is still taken to the
    // result.
    expect(top()?.name).toBe('QVOrderSubmitted');
  });

  test('is not shown to whoever has the phone after a logout', async () => {
    network.answer(PLACE, SLOWLY_PLACED);
    await open(prescription);
    await confirm();
    // The order is on its way when the member logs out. Its answer comes after that and must not
    // open the result for the next user.
    act(() => logoutAction(store.dispatch));
    await pass(9000);
    expect(top()?.name).not.toBe('QVOrderSubmitted');
  });

  test('that got no answer sends the member to the history before another try', async () => {
    network.answer(PLACE, offline);
    await open(prescription);
    await confirm();
    // Without an answer nobody knows whether the order has arrived, so the alert points to the
    // history instead of inviting another try.
    expect(alertText()).toMatch(/check your orders/);
    await press('My orders');
    expect(top()?.name).toBe('QVMyOrder');
  });
});

describe("the store's order", () => {
  test('is placed for its address, and the cart is read again', async () => {
    network.answer(PLACE_CART, '"81"');
    await open(cart);
    await confirm();
    // The region is expected as plain text, taken out of its nested record. The same address has
    // to appear for shipping and for billing.
    const billing_address = {
      city: 'Riyadh',
      region: 'Olaya',
      street: ['Home', '24.7,46.6', 'King Road'],
      telephone: '966 500000002',
    };
    expect(network.sent('POST carts/mine/shipping-information')[0]).toMatchObject({
      addressInformation: { shipping_address: billing_address },
    });
    expect(network.sent(PLACE_CART)).toMatchObject([
      { paymentMethod: { method: 'debitcardondelivery' }, billing_address },
    ]);
    expect(top()?.name).toBe('QVOrderSubmitted');
    // The one reading of the cart belongs to the order just placed. Without it the app would go on
    // showing the items that were bought.
    expect(network.sent('GET carts/mine')).toHaveLength(1);
  });

  // A clear refusal is shown in the store's own words. Replies that leave open whether the order
  // got through, such as those of a gateway, send the member to the orders. Text with an unfilled
  // pattern must not reach the screen, and a lost sign-in brings no alert here.
  test.each([
    ['a refusal', status(400, { message: 'Sold out' }), /^Sold out$/],
    ['no connection', offline, /check your orders/],
    ['an unreadable reply', status(502, '<html>'), /check your orders/],
    ['an empty reply', status(502), /check your orders/],
    ["a gateway's own record", status(502, { error: 'Bad gateway' }), /check your orders/],
    ["a gateway's own words", status(503, '"Unavailable"'), /check your orders/],
    ['a pattern for developers', status(404, { message: 'No %name', parameters: {} }), /^[^%]+$/],
    ['a lost sign-in', { code: 704 }, /^$/],
  ])('is not called sent after %s', async (_, answer, message) => {
    network.answer(PLACE_CART, answer);
    await open(cart);
    await confirm();
    // The fallback to empty text lets the last case match when there is no alert at all.
    expect(alertText() ?? '').toMatch(message);
    expect(top()?.name).toBe('QVConfirmOrder');
  });

  test('that has arrived while the line was gone is found by who confirms it again', async () => {
    network.answer(PLACE_CART, offline);
    // These lists are used in turn. The first is the state before the order, the second read fails
    // just after the lost answer, and the third shows the new order 2 when the member confirms
    // again.
    network.answer('GET order/history', [{ entity_id: 1 }], offline, [{ entity_id: 2 }, { entity_id: 1 }]);
    store.dispatch(updateCartItems({ items: [{ item_id: 1, sku: 'VIT-01', qty: 1, quote_id: '1' }] }));
    await open(cart);
    await confirm();
    await press('Close');
    await confirm();
    // The second confirmation finds that order and shows it, so the cart has been sent once in
    // all.
    expect([network.sent(PLACE_CART).length, top()?.name]).toEqual([1, 'QVOrderSubmitted']);
  });

  test.each([
    ['in reach', { in_range: true }, 1, 'QVOrderSubmitted'],
    ['out of reach', { in_range: false }, 0, 'QVConfirmOrder'],
  ])('whose range check has failed is checked again: %s', async (_, range, orders, shown) => {
    // The first check fails and the second gives the range of the case. A failed check must count
    // neither as in reach nor as out of reach, so the order waits and the question is put again.
    network.answer('GET order/pharmacy-info', status(500, { message: 'Not now' }), range);
    network.answer(PLACE_CART, '"81"');
    await open(cart);
    await confirm();
    expect([alertText(), network.sent(PLACE_CART)]).toEqual(['Not now', []]);
    await press('alert_action_0');
    await pass(500);
    await confirm();
    expect([network.sent(PLACE_CART).length, top()?.name]).toEqual([orders, shown]);
  });

  test('goes to an address without a pin where its city is served, though nobody delivers to the ocean', async () => {
    network.answer(PLACE_CART, '"81"');
    network.answer('GET order/pharmacy-info', { in_range: false });
    // Zero for both coordinates stands for an address without a pin. The range answer of false
    // must then not count, and the served city decides.
    await open({ ...cart, mapData: { ...mapData, latitude: '0', longitude: '0' } });
    await confirm();
    expect(top()?.name).toBe('QVOrderSubmitted');
  });

  // Each case fails for one reason alone: the first address is in a served city but out of range,
  // the second is in range but in a city missing from the list.
  test.each([
    ['an address out of reach', 'Riyadh', false],
    ['a city without delivery', 'Abha', true],
  ])('%s leads to the choice of another', async (_, city, in_range) => {
    network.answer('GET order/pharmacy-info', { in_range });
    const openAddressesPopUp = jest.fn();
    await open({ ...cart, mapData: { ...mapData, city }, openAddressesPopUp });
    await confirm();
    await press('Choose another address');
    expect(network.sent(PLACE_CART)).toEqual([]);
    // The confirmation was the only open screen, so going back leaves none, and the caller's
    // choice of addresses has been opened once.
    expect(openScreens()).toEqual([]);
    expect(openAddressesPopUp).toHaveBeenCalledTimes(1);
  });

  test("goes to the store's page only once it is known that no method is offered, and no log shows its token", async () => {
    Constants.ProductionMode = true;
    // The methods take 3 seconds. A press before that must not lead to the store's page, because a
    // usable method could still arrive.
    network.answer(METHODS, after(3000, [OTHER]));
    await open(cart);
    await confirm();
    expect(top()?.name).toBe('QVConfirmOrder');

    await pass(3000);
    await confirm();
    const page = 'https://store.example.com/rest/sa-en/V1/customer/login/force';
    // The plus and the ampersand of the token arrive as %2B and %26. Left as they are, they would
    // be read as a space and as the start of another parameter.
    expect(top()?.params).toMatchObject({ webViewUrl: `${page}?token=a%2Bb%26c&selected_payment_method=` });
    expect(masked(top()?.params)).toMatchObject({ webViewUrl: `${page}?token=***&selected_payment_method=` });
  });
});

// The history before the order holds id 1, and after the lost answer also id 2, which is taken for
// the order just sent. If that one still waits for payment it is not shown as submitted, and the
// member stays on this screen.
test.each([
  ['a prescription', prescription, PLACE, 'pending', 'QVOrderSubmitted'],
  ["the store's cart", cart, PLACE_CART, 'pending', 'QVOrderSubmitted'],
  ['a prescription, still to be paid on a page,', prescription, PLACE, 'pending_payment', 'QVConfirmOrder'],
])(
  'after a lost answer an order of %s is found among the new ones',
  async (_, params, place, status, shown) => {
    network.answer(place, offline);
    network.answer('GET order/history', [{ entity_id: 1 }], [{ entity_id: 2, status }, { entity_id: 1 }]);
    await open(params);
    await confirm();
    expect(top()?.name).toBe(shown);
  },
);

// Each case gives the hours until the next start, the totals seen then, the requests expected
// after one confirmation, and the screen on top. Age and amount both count: after half an hour the
// same totals mean the same order, while after 5 hours, or with a total of 9, the member is first
// told about the earlier one. After 48 hours it no longer matters.
test.each([
  ['the same order is the one on its way', 0.5, TOTALS, 1, 'QVOrderSubmitted'],
  ['another one has to wait until the member has heard of that', 0.5, CHEAPER, 1, 'QVConfirmOrder'],
  ['hours later the same may be a second one, and waits too', 5, TOTALS, 1, 'QVConfirmOrder'],
  ['the same order is a new one after two days', 48, TOTALS, 2, 'QVOrderSubmitted'],
])('who closes the app while an order is sent: %s', async (_, hours, bill, orders, shown) => {
  // The first request is answered late and the second at once, so a second order can be told by
  // its quick result.
  network.answer(PLACE, SLOWLY_PLACED, PLACED);
  await open(prescription);
  await confirm();
  // After the next start nobody waits for the first answer.
  removeTokens();
  await signIn();
  await pass(hours * 3_600_000);
  // The order from before the restart did reach the store, and the history now shows it as number
  // 2.
  network.answer('GET order/history', [{ entity_id: 2 }, { entity_id: 1 }]);
  network.answer('POST order/shipping', bill);
  await open(prescription);
  await confirm();
  expect([network.sent(PLACE).length, top()?.name]).toEqual([orders, shown]);
  // The cases that end on the result are complete here. The others go on to show that the member
  // is held up once and not for good.
  if (shown === 'QVOrderSubmitted') return;

  expect(alertText()).toMatch(/has arrived after all/);
  await press('Close');
  // After the alert has been closed, the same press sends the new order, which brings the count to
  // 2.
  await confirm();
  expect([network.sent(PLACE).length, top()?.name]).toEqual([2, 'QVOrderSubmitted']);
});

test('who closes the app while a cart is ordered can order the next one', async () => {
  // The id of the item tells one cart from another here, since sku and quantity stay the same.
  const fill = (item_id: number) =>
    store.dispatch(updateCartItems({ items: [{ item_id, sku: 'VIT-01', qty: 1, quote_id: '1' }] }));
  network.answer(PLACE_CART, after(9000, '"82"'), '"83"');
  fill(1);
  await open(cart);
  await confirm();
  removeTokens();
  await signIn();
  await setStoreToken('a+b&c');
  // Ten seconds go past the 9 that the first answer takes, so that request is over before the next
  // cart is confirmed.
  await pass(10_000);
  network.answer('GET order/history', [{ entity_id: 2 }, { entity_id: 1 }]);
  fill(2);
  await open(cart);
  await confirm();
  // Order 2 in the history belongs to the first cart, so it must not be passed off as the result
  // for the second. The member hears of it first, and no new request has gone out yet.
  expect([network.sent(PLACE_CART).length, top()?.name]).toEqual([1, 'QVConfirmOrder']);
  await press('Close');
  await confirm();
  // Once the alert is closed the second cart is sent as an order of its own.
  expect([network.sent(PLACE_CART).length, top()?.name]).toEqual([2, 'QVOrderSubmitted']);
});
