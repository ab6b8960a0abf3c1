import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { QVConfirmOrder } from '#/store/checkout/QVConfirmOrder';
import { keepUnpaid, returnToUnpaid } from '#/store/checkout/unpaidOrder';
import { QVOrderSubmitted } from '#/store/orders/QVOrderSubmitted';
import { openScreens, pass, signIn } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVDrugDelivery } from './QVDrugDelivery';
import { forgetOrder } from './submitOrder';

const REFUSAL = status(422, [{ message: 'Not now' }]);
const CBC = { sku: 'CBC', name_en: 'Blood count', local_price: 10.1, local_currency: 'SAR' };
const IGE = { sku: 'IGE', name_en: 'IgE', local_price: 50, disabled: true, lab_preparation: true };
const SOLD = [
  { sku: 'A', local_price: 4.5 },
  { sku: 'B', local_price: 3 },
];
const alternatives = ['A', 'B', 'C'].map((sku, place) => ({
  id: place + 1,
  registration_number: sku,
  trade_name: sku,
}));
const drug = (trade_name: string) => ({ id: 1, fda_drug_id: 9, fdaDrug: { trade_name, alternatives } });

const open = (removeDrugSection?: boolean) =>
  showScreen(QVDrugDelivery, { consultation_id: 5, removeDrugSection });
const prescribe = (...consultationLabCodes: object[]) => ({
  consultationLabCodes,
  consultationFdaDrugs: [{ alternative: SOLD }],
});

async function dismissAlert() {
  expect(alertText()).toBe('Not now');
  await press('alert_action_0');
  await pass(500);
}

async function deliverTo(city: string) {
  const custom_attributes = [
    { attribute_code: 'longitude', value: '46.6' },
    { attribute_code: 'latitude', value: '24.7' },
  ];
  network.answer('GET order/addresses', [{ id: 7, city, street: ['Home', '24.7,46.6'], custom_attributes }]);
  await press('Continue');
  await pass(3500);
  await press('address_7');
}

beforeEach(async () => {
  await signIn();
  Constants.MOVE_ADDRESS_FLOW_TO_END = true;
  Constants.DRUG_DELIVERY_CITIES_NAME = ['riyadh', 'dammam'];
  network.answer('GET directory/currency', {});
  network.answer('GET order/consultation-products', prescribe(CBC, IGE));
  network.answer('GET consultations/5', { consultationFdaDrugs: [drug('Earlier'), drug('Later 500')] });
  network.answer('POST order/bulk-add-to-cart', { cart_id: 31 });
  network.answer('POST order/add-to-cart', { success: true });
  network.answer('DELETE order/remove-from-cart', {});
});

test('the tests that can be ordered enter the cart, unticked and with their discount', async () => {
  Constants.LABS_DISCOUNT = 0.8;
  await open();
  expect(network.sent('POST order/bulk-add-to-cart')).toEqual([
    { consultation_id: 5, items: [{ status: 1, sku: 'CBC', qty: 1 }] },
  ]);
  expect(screen.getByText('10.1 SAR')).toHaveStyle({ textDecorationLine: 'line-through' });
  expect(screen.getByText('8.08 SAR')).toBeTruthy();
  expect(screen.queryByText('Later')).toBeNull();

  await press('Continue');
  expect(screen.getByRole('alert')).toHaveTextContent('Choose at least one item to continue');
  expect(QVActionSheet.isShowing()).toBe(false);
});

test.each([
  ['only tests that nobody offers', [IGE], 'Not available'],
  ['no tests', [], 'Main Menu'],
])('%s lead to no cart and no order', async (_, labs, shown) => {
  network.answer('GET order/consultation-products', prescribe(...labs));
  await open();
  expect(screen.getByText(shown)).toBeTruthy();
  expect(screen.queryByText('Continue')).toBeNull();
  expect(network.sent('POST order/bulk-add-to-cart')).toEqual([]);
});

test('a failed list and a failed cart can both be tried again', async () => {
  network.answer('GET order/consultation-products', REFUSAL, prescribe(CBC, { ...CBC, sku: 'TSH' }));
  network.answer('POST order/bulk-add-to-cart', REFUSAL, { cart_id: 32 });
  await open();
  await dismissAlert();
  await press('btn_connectionFailedRetry');
  expect(screen.getByText('We apologize')).toBeTruthy();
  await press('btn_connectionFailedRetry');
  await press('lab_TSH');
  expect(network.sent('POST order/add-to-cart')).toEqual([{ cart_id: 32, sku: 'TSH', qty: 1 }]);
  expect(screen.getByTestId('lab_CBC')).not.toBeChecked();
});

test('who comes back keeps the ticks, until the doctor has prescribed something else', async () => {
  await open();
  await press('lab_CBC');
  const comeBack = async () => {
    await pass(60_000);
    act(() => events.emit('cameBack'));
    await pass();
  };
  await comeBack();
  expect(screen.getByTestId('lab_CBC')).toBeChecked();
  expect(network.sent('POST order/bulk-add-to-cart')).toHaveLength(1);

  network.answer('GET order/consultation-products', prescribe({ ...CBC, sku: 'TSH' }));
  await comeBack();
  expect(screen.queryByTestId('lab_CBC')).toBeNull();
  expect(screen.getByTestId('lab_TSH')).not.toBeChecked();
});

test('nothing goes on with a tick that the cart has not taken, and a refused change is put back', async () => {
  network.answer('POST order/add-to-cart', after(3000, REFUSAL), { success: true });
  network.answer('DELETE order/remove-from-cart', REFUSAL);
  await open();
  await press('lab_CBC');
  await press('Continue');
  expect(QVActionSheet.isShowing()).toBe(false);
  await pass(3000);
  await dismissAlert();
  expect(screen.getByTestId('lab_CBC')).not.toBeChecked();

  await press('lab_CBC');
  await press('lab_CBC');
  await dismissAlert();
  expect(screen.getByTestId('lab_CBC')).toBeChecked();
});

test.each([
  ['a test that was ticked in vain stays out', false],
  ['a test that could not be taken out stays in', true],
])('%s, whatever has become of the request', async (_, wasTicked) => {
  network.answer('GET order/consultation-products', prescribe(CBC, { ...CBC, sku: 'TSH' }));
  await open();
  const held = new Set<unknown>();
  const acts: [string, (sku: unknown) => void][] = [
    ['POST order/add-to-cart', (sku) => held.add(sku)],
    ['PUT order/update-cart', (sku) => held.add(sku)],
    ['DELETE order/remove-from-cart', (sku) => held.delete(sku)],
  ];
  const setLine = (isGood: boolean) => {
    for (const [operation, act] of acts)
      network.answer(operation, ({ data }) => {
        act(data?.sku);
        return isGood ? { success: true } : Promise.reject(new TypeError('Network request failed'));
      });
  };
  setLine(true);
  if (wasTicked) await press('lab_CBC');
  setLine(false);
  await press('lab_CBC');
  expect(alertText()).toMatch(/connect/);
  await press('alert_action_0');
  await pass(500);
  setLine(true);
  await press('lab_TSH');
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(wasTicked ? 2 : 1);
  network.answer('GET order/addresses', []);
  await press('Continue');
  expect(QVActionSheet.isShowing()).toBe(true);
  expect([...held].sort()).toEqual(wasTicked ? ['CBC', 'TSH'] : ['TSH']);
});

// The service may keep what the cart was opened with, or not.
test.each([true, false])(
  'a cart that is filled from the start: %s, ends with the ticked test',
  async (isFilled) => {
    network.answer('GET order/consultation-products', prescribe(CBC, { ...CBC, sku: 'TSH' }));
    network.answer('GET order/addresses', []);
    const held = new Map<unknown, number>(isFilled ? [CBC.sku, 'TSH'].map((sku) => [sku, 1]) : []);
    network.answer('POST order/add-to-cart', ({ data }) => {
      held.set(data?.sku, (held.get(data?.sku) ?? 0) + 1);
      return { success: true };
    });
    network.answer('DELETE order/remove-from-cart', ({ data }) => (held.delete(data?.sku) ? {} : REFUSAL));
    await open();
    await press('lab_CBC');
    await press('Continue');
    expect([QVActionSheet.isShowing(), ...held]).toEqual([true, ['CBC', 1]]);
  },
);

test('the city alone decides on a lab visit, and the order is forgotten with its screen', async () => {
  const visit = { visit_date: '2027-01-01', timeForVisit: { from: '', to: '' }, id: '1023456789' };
  // Of an earlier address.
  Constants.userDataForLabOrder = visit;
  Constants.selectedOption = { id: 2, name: 'labVisit' };
  await open();
  await press('lab_CBC');
  await deliverTo('RIYADH');
  expect([Constants.userDataForLabOrder, Constants.selectedOption]).toEqual([null, null]);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVChooseLabLocation',
    params: { city: 'RIYADH', labPreparation: true },
  });
  expect(Constants.labsAndDrugsOrderLongLat).toMatchObject({
    addressId: 7,
    latitude: '24.7',
    longitude: '46.6',
  });

  const params: { continueProcess?: () => void } = openScreens().at(-1)?.params ?? {};
  for (const [inHome, item] of [
    [true, { id: 7 }],
    [undefined, undefined],
  ] as const) {
    Constants.selectedOption = { id: 1, name: 'labVisit', inHome };
    act(() => params.continueProcess?.());
    expect(openScreens().at(-1)?.params).toMatchObject({ addressId: 7, item });
  }

  Constants.userDataForLabOrder = visit;
  screen.unmount();
  expect([Constants.userDataForLabOrder, Constants.labsAndDrugsOrderLongLat]).toEqual([null, null]);
});

test('a city without a laboratory is told so, and one without delivery is offered the prescription', async () => {
  const emit = jest.spyOn(events, 'emit');
  await open();
  await press('lab_CBC');
  await deliverTo('Dammam');
  expect(screen.getByText('Choose another area')).toBeTruthy();
  expect(screen.queryByText('Download prescription now')).toBeNull();

  await press('hide_action');
  await pass(500);
  await deliverTo('Abha');
  await press('Download prescription now');
  expect(emit).toHaveBeenCalledWith('startCheckExportPDF');
  expect(openScreens()).toEqual([]);
});

test('each of two drugs has brands, a quantity and a price of its own, and can be taken back', async () => {
  const second = {
    ...drug('Second'),
    fda_drug_id: 10,
    fdaDrug: { trade_name: 'Second', alternatives: [{ id: 7, registration_number: 'B', trade_name: 'B' }] },
  };
  network.answer('GET consultations/5', { consultationFdaDrugs: [drug('First'), second] });
  network.answer('PUT order/update-cart', {});
  await open(false);
  await press('drug_10');
  await press('brand_7');
  await press('drug_10');
  await press('plus_7');
  expect(network.sent('POST order/add-to-cart')).toEqual([{ cart_id: 31, sku: 'B', qty: 1 }]);
  expect(network.sent('PUT order/update-cart')).toEqual([{ cart_id: 31, sku: 'B', qty: 2 }]);
  await press('drug_10');
  expect(screen.getByText('6.00')).toBeTruthy();

  expect(screen.getByTestId('remove_9')).toHaveAccessibleName('Delete First');
  await press('Delete B');
  expect(screen.queryByText('6.00')).toBeNull();
  await press('Put Second back');
  expect(screen.getByText('6.00')).toBeTruthy();
  expect(network.sent('POST order/add-to-cart').at(-1)).toEqual({ cart_id: 31, sku: 'B', qty: 2 });

  await press('Continue');
  expect([QVActionSheet.isShowing(), screen.getAllByRole('alert').length]).toEqual([false, 1]);
  await press('drug_9');
  expect(screen.getByTestId('quantity_1')).toHaveTextContent('1');
});

test('whoever leaves the payment page and goes on from the start pays the same order', async () => {
  network.answer('GET order/payment-methods', [{ code: 'cashondelivery', title: 'Cash' }]);
  const totals = { total_segments: [{ code: 'grand_total', title: 'Total', value: 12 }] };
  network.answer('POST order/shipping', { totals }, status(404, { message: 'No longer open' }));
  network.answer('GET order/history', []);
  network.answer('POST order/place-order', { redirect_url: 'https://pay.test/1' });
  await showScreen(QVDrugDelivery, { consultation_id: 5, removeDrugSection: false }, { QVConfirmOrder });
  await press('drug_9');
  await press('brand_1');
  await deliverTo('Dammam');
  await pass(300);
  await press('Confirm order');
  await pressBack();
  await pressBack();
  await press('Continue');
  await pass(300);
  expect(alertText()).toBeUndefined();
  await press('Confirm order');
  expect(openScreens().at(-1)?.params).toMatchObject({ webViewUrl: 'https://pay.test/1', totalAmount: 12 });
  expect(network.sent('POST order/place-order')).toHaveLength(1);
});

test('who has left the payment page of an order for good is told once that it may have been paid', async () => {
  network.answer('GET order/payment-methods', [{ code: 'cashondelivery', title: 'Cash' }]);
  const totals = { total_segments: [{ code: 'grand_total', title: 'Total', value: 12 }] };
  network.answer('POST order/shipping', { totals });
  network.answer('GET order/history', []);
  network.answer('POST order/place-order', { redirect_url: 'https://pay.test/1' });
  const placed = () => network.sent('POST order/place-order').length;
  const order = async (consultation_id: number) => {
    await showScreen(QVConfirmOrder, { consultation_id, addressId: 7 });
    await pass(300);
    await press('Confirm order');
  };
  await order(5);
  await order(6);
  expect(placed()).toBe(2);
  await order(6);
  expect([alertText(), placed()]).toEqual([expect.stringMatching(/check your orders/), 2]);
  await press('Close');
  await press('Confirm order');
  expect([placed(), openScreens().at(-1)?.name]).toEqual([3, 'QV3DSecurePaymentVC']);

  // That of another order has come to its end since.
  await showScreen(QVOrderSubmitted, openScreens().at(-1)?.params);
  await order(5);
  expect([alertText(), placed()]).toEqual([expect.stringMatching(/check your orders/), 3]);
});

test('a prescription that a message has opened over an unpaid order is another order, and leaves the first', () => {
  keepUnpaid({ consultation_id: 8, addressId: 7 }, { placed: {}, bill: { segments: [], currency: '' } });
  expect(returnToUnpaid(6)).toBe(false);
  forgetOrder(6);
  expect(returnToUnpaid(8)).toBe(true);
  expect(openScreens()).toMatchObject([{ name: 'QVConfirmOrder', params: { addressId: 7 } }]);
});

describe('with the drugs on show', () => {
  beforeEach(async () => {
    await open(false);
    await press('drug_9');
  });

  test('a brand enters the cart in the quantity set before, and another takes its place', async () => {
    expect(screen.queryByText('Earlier')).toBeNull();
    await press('brand_3');
    await press('plus_1');
    await press('brand_1');
    expect(screen.getByText('9.00')).toBeTruthy();
    await press('drug_9');
    await press('brand_2');
    expect(network.requests.slice(-3).map(({ operation, data }) => [operation, data])).toEqual([
      ['POST order/add-to-cart', { cart_id: 31, sku: 'A', qty: 2 }],
      ['DELETE order/remove-from-cart', { cart_id: 31, sku: 'A' }],
      ['POST order/add-to-cart', { cart_id: 31, sku: 'B', qty: 1 }],
    ]);

    // From an order of tests that was given up.
    Constants.selectedOption = { id: 2, name: 'labVisit' };
    await deliverTo('Dammam');
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVConfirmOrder', params: { addressId: 7 } });
    expect(Constants.selectedOption).toBeNull();
  });

  test('a refused quantity and a refused removal are put back', async () => {
    network.answer('PUT order/update-cart', REFUSAL);
    network.answer('DELETE order/remove-from-cart', REFUSAL, {});
    await press('brand_1');
    await press('drug_9');
    await press('plus_1');
    await dismissAlert();
    expect(screen.getByTestId('quantity_1')).toHaveTextContent('1');

    await press('remove_9');
    await dismissAlert();
    expect(screen.getByText('4.50')).toBeTruthy();
    await press('remove_9');
    expect(screen.getByText('There are no medications listed')).toBeTruthy();
  });
});
