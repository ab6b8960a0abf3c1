import { fireEvent, screen, within } from '@testing-library/react-native';
import type { Order } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { atLogout } from '#/core/session/atLogout';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { updateWhatsAppContactNumber } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { links } from '#/platform/links';
import { storage } from '#/platform/storage/fastStore';
import { keepUnpaid } from '#/store/checkout/unpaidOrder';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { Pressable } from '#/ui/buttons/Pressable';
import { ScrollingRows } from '#/ui/lists/ScrollingRows';
import { forgetPatients, keepVisit } from './bookedVisit';
import { QVMyOrder } from './QVMyOrder';
import { QVMyOrderDetails } from './QVMyOrderDetails';
import { QVOrderSubmitted } from './QVOrderSubmitted';
import { amountText, orderAddress, statusText } from './wording';

const HISTORY = 'GET order/history';
const ORDER: Order = {
  entity_id: 81,
  increment_id: '000000081',
  created_at: momentOf('2026-03-04 10:00:00'),
  status: 'pending',
};
const unmarked = (text: string) => text.replace(/[\u200E\u200F]/g, '');
const Checkout = ({ navigation }: ScreenProps) => (
  <Pressable testID="place" onPress={() => navigation.navigate('QVOrderSubmitted')} />
);

beforeEach(async () => {
  await signIn();
  network.answer('GET directory/currency', {});
  network.answer(HISTORY, []);
});

test.each([
  [10.25, '10.25 SAR'],
  [-10.5, '-10.5 SAR'],
  [100 * 0.55, '55 SAR'],
  [undefined, '0 SAR'],
])('%s is shown as %s', (amount, shown) => {
  expect(unmarked(amountText(amount, 'SAR'))).toBe(shown);
});

test.each([
  ['en', 'عمان', ['Home', 'b', 'Street', '24'], ['Jordan, Amman', 'Home - Khalda - Street - 24']],
  ['ar', 'Amman', ['Home', 'b', 'Street'], ['الأردن، عمان', 'Home - Khalda - Street']],
  ['ar', 'اربد', [], ['الأردن، إربد', 'Khalda']],
  ['en', 'Nowhere', [], ['Jordan', 'Khalda']],
] as const)('in %s an address in %s with the lines %j', (language, city, street, lines) => {
  speak(language);
  const billing_address = { country_id: 'JO', city, region: 'Khalda', street: [...street] };
  expect(orderAddress({ ...ORDER, billing_address }).map(unmarked)).toEqual(lines);
});

test('an order in Amman does not go to Saudi Arabia, as which the app saves every address', () => {
  const billing_address = { country_id: 'SA', city: 'Amman' };
  expect(unmarked(orderAddress({ ...ORDER, billing_address })[0])).toBe('Jordan, Amman');
});

describe('the result', () => {
  beforeEach(() => jest.setSystemTime(new Date('2026-03-04T10:00:05Z')));

  test("shows the latest order's number once the history can be read", async () => {
    network.answer(HISTORY, offline, [ORDER, { entity_id: 80, increment_id: '000000080' }]);
    await showScreen(QVOrderSubmitted, {
      selectedPaymentMethod: 'debitcardondelivery',
      subtotal: 70,
      shipping_incl_tax: 15,
      totalAmount: 85,
    });
    expect(screen.getAllByText(/^\d+$/).map(({ props }) => props.children)).toEqual(['70', '15', '85']);
    expect(screen.getByText('Card on delivery')).toBeTruthy();
    await press('order_card');
    await press('btn_connectionFailedRetry');
    for (const text of ['000000081', /01:00 PM/, /03:00 PM/, 'In progress']) {
      expect(screen.getByText(text)).toBeTruthy();
    }
  });

  test('is that of the order in hand, also once another phone has placed the next', async () => {
    network.answer(HISTORY, [{ ...ORDER, entity_id: 82, increment_id: '000000082' }, ORDER]);
    await showScreen(QVOrderSubmitted, { orderId: 81 });
    await press('order_card');
    expect(screen.getByText('000000081')).toBeTruthy();
  });

  test("is not last month's order while the store has not listed this one", async () => {
    const earlier = { ...ORDER, created_at: momentOf('2026-02-04 10:00:00'), status: 'complete' };
    network.answer(HISTORY, [earlier]);
    await showScreen(QVOrderSubmitted, {});
    await press('order_card');
    expect(screen.queryByText('000000081')).toBeNull();
    network.answer(HISTORY, [{ ...ORDER, increment_id: '000000082' }, earlier]);
    await press('btn_connectionFailedRetry');
    expect(screen.getByText('000000082')).toBeTruthy();
  });

  test('names the month in Arabic', async () => {
    speak('ar');
    network.answer(HISTORY, [ORDER]);
    await showScreen(QVOrderSubmitted, { selectedPaymentMethod: 'debitcardondelivery' });
    await press('order_card');
    expect(screen.getByText('4 مارس 2026، 1:00 مساءً')).toBeTruthy();
  });

  test('is left for the home page by the back key, never for the checkout', async () => {
    network.answer(HISTORY, [ORDER]);
    Constants.selectedOption = { id: 2, name: 'labVisit' };
    await showScreen(Checkout, undefined, { QVOrderSubmitted });
    await press('place');
    await pressBack();
    expect(openScreens()).toEqual([]);
    expect(Constants.selectedOption).toBeNull();
  });

  test.each([
    ['', /use another card/],
    ['insufficient_funds', /not enough money/],
    ['a_word_of_tomorrow', /use another card/],
  ])('of a payment that has failed for "%s" says so, and asks for nothing', async (reason, told) => {
    await showScreen(QVOrderSubmitted, { isFailed: true, fromEcommerce: true, reason });
    expect(screen.getByText(told)).toBeTruthy();
    expect(screen.queryByText('Your order has been sent')).toBeNull();
    expect(network.operations()).toEqual([]);
  });
});

test('the history says what was ordered, and asks for the pages 0, 2 and 3', async () => {
  network.answer(HISTORY, ({ data }) =>
    Array.from({ length: 20 }, (_, place) => ({
      ...ORDER,
      entity_id: Number(data?.page) * 100 + place,
      items: [{ name: 'Vitamin D' }, { name: 'Zinc' }],
    })),
  );
  await showScreen(QVMyOrder);
  expect(screen.getAllByText(/Vitamin D.*Zinc/).length).toBeGreaterThan(0);
  for (const _ of [2, 3]) {
    fireEvent(screen.UNSAFE_getByType(ScrollingRows), 'endReached');
    await pass();
  }
  expect(network.sent(HISTORY).map((query) => query?.page)).toEqual(['0', '2', '3']);
});

test("the details show each of the order's amounts in its own place and currency", async () => {
  const item = {
    ...ORDER,
    order_currency_code: 'SAR',
    items: [
      { name: 'Vitamin D', qty_ordered: 2, row_total: 40 },
      { name: 'Zinc', qty_ordered: 1, row_total: 30 },
    ],
    subtotal: 70,
    tax_amount: 7,
    discount_amount: -5,
    shipping_amount: 15,
    payment: { amount_ordered: 87 },
  };
  await showScreen(QVMyOrderDetails, { item });
  const amounts = screen.getAllByText(/ SAR$/).map(({ props }) => unmarked(props.children));
  expect(amounts).toEqual(['40 SAR', '30 SAR', '70 SAR', '7 SAR', '-5 SAR', '15 SAR', '87 SAR']);
  expect(screen.getByText(/\(2\)/)).toBeTruthy();
});

test.each([
  ['an order of the store', {}, 'Mar 4, 2026, 03:00 PM'],
  ['one that waits for its payment', { status: 'pending_payment' }, undefined],
  ['one that has come', { status: 'complete' }, undefined],
  ['tests', { extension_attributes: { is_lab: true } }, undefined],
])('%s, when it arrives, and whom to tell what is wrong with it', async (_, more, arrives) => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  store.dispatch(updateWhatsAppContactNumber('962790000100'));
  await showScreen(QVMyOrderDetails, { item: { ...ORDER, ...more } });
  // The number by which the support looks for it.
  expect(screen.getByText(/ - 000000081$/)).toBeVisible();
  expect(screen.getByText('Mar 4, 2026, 01:00 PM')).toBeVisible();
  const expected = arrives ? [arrives] : [];
  expect(screen.queryAllByText(/03:00 PM/).map(({ props }) => props.children)).toEqual(expected);
  await press('Do you need help?');
  expect(open).toHaveBeenCalledWith(expect.stringContaining('000000081'));
});

test.each([
  ['11:59:00', 'Arrives by'],
  ['12:01:00', 'Should have arrived by'],
])('at %s an order of 10:00 is said so: "%s"', async (time, said) => {
  jest.setSystemTime(new Date(`2026-03-04T${time}Z`));
  await showScreen(QVMyOrderDetails, { item: ORDER });
  expect(screen.getByText(said)).toBeVisible();
});

test('the details follow an order that goes on', async () => {
  network.answer(HISTORY, [
    { ...ORDER, entity_id: 82 },
    { ...ORDER, status: 'complete' },
  ]);
  await showScreen(QVMyOrderDetails, { item: ORDER });
  expect(screen.getByText(statusText({ ...ORDER, status: 'complete' }))).toBeVisible();
});

test('of two orders that wait for their payment, each leads to its own page after a restart', async () => {
  const bill = { segments: [], currency: '' };
  for (const [consultation_id, hour] of [
    [5, '10'],
    [6, '11'],
  ] as const) {
    const placedAt = Date.parse(`2026-03-04T${hour}:00:02Z`);
    const page = { webViewUrl: `https://bank.test/${consultation_id}`, showLoader: true };
    keepUnpaid({ consultation_id }, { placed: { placedAt }, bill }, page);
  }
  const created_at = momentOf('2026-03-04 11:00:00');
  await showScreen(QVMyOrderDetails, { item: { ...ORDER, created_at, status: 'pending_payment' } });
  await press('Pay now');
  expect(openScreens().at(-1)).toMatchObject({ params: { webViewUrl: 'https://bank.test/6' } });
});

test('an order whose card was refused can be paid later', async () => {
  const page = { webViewUrl: 'https://bank.test/5', showLoader: true };
  const placedAt = Date.parse('2026-03-04T10:00:02Z');
  keepUnpaid({ consultation_id: 5 }, { placed: { placedAt }, bill: { segments: [], currency: '' } }, page);
  await showScreen(QVOrderSubmitted, { isFailed: true, consultation_id: 5 });
  screen.unmount();
  await showScreen(QVMyOrderDetails, { item: { ...ORDER, status: 'pending_payment' } });
  await press('Pay now');
  expect(openScreens().at(-1)?.name).toBe('QV3DSecurePaymentVC');
});

test("a visit that was booked here shows with its own order, and another phone's of the same minute without", async () => {
  jest.setSystemTime(new Date('2026-03-04T08:00:00Z'));
  const book = (visit_date: string, from: string) =>
    keepVisit({
      ...{ visit_date, timeForVisit: { from, to: '' }, name: `Patient of ${from}`, id: '1023456789' },
      phoneNum: `966 5${visit_date.replaceAll('-', '')}`,
    });
  book('2026-03-05', '09:00 AM');
  await pass(600_000);
  const dropRefused = book('2026-03-07', '11:00 AM');
  dropRefused();
  book('2026-03-06', '10:00 AM');
  expect(storage.getString('labVisits')).not.toContain('1023456789');

  const order = (time: string, place: number, more: object = {}) => ({
    ...ORDER,
    entity_id: 80 + place,
    created_at: momentOf(`2026-03-04 ${time}`),
    extension_attributes: { is_lab: true },
    ...more,
  });
  const patients = async (...rows: Order[]) => {
    network.answer(HISTORY, rows);
    await showScreen(QVMyOrder);
    const shown = rows.map(
      ({ entity_id }) =>
        within(screen.getByTestId(`order_${entity_id}`)).queryByText(/^Patient of/)?.props.children,
    );
    screen.unmount();
    return shown;
  };
  const times = ['08:10:02', '08:09:24', '08:01:00', '07:30:00'];
  const expected = ['Patient of 10:00 AM', undefined, 'Patient of 09:00 AM', undefined];
  expect(await patients(...times.map((time, place) => order(time, place)))).toEqual(expected);
  expect(
    await patients(
      order('08:10:02', 1, { status: 'canceled' }),
      order('08:09:24', 2),
      order('08:01:00', 3, { extension_attributes: {} }),
    ),
  ).toEqual([undefined, undefined, undefined]);

  // Its status may still be the first when the visit is over.
  jest.setSystemTime(new Date('2026-03-07T08:00:00Z'));
  network.answer(HISTORY, [order('08:10:02', 1)]);
  await showScreen(QVMyOrderDetails, { item: order('08:10:02', 1) });
  expect(screen.getByText(/Friday 6 March/)).toBeTruthy();
  expect(screen.getByText(/966 520 260 306/)).toBeTruthy();
  expect(screen.queryByText(t('visitIsOnItsPhone'))).toBeNull();
});

test.each([
  ['at home', { inHome: true }, 1],
  ['to a branch', {}, 0],
  ['that another phone has booked', undefined, 0],
])('the order of a visit %s names the address only where somebody comes to it', async (_, visit, places) => {
  jest.setSystemTime(new Date('2026-03-04T10:00:00Z'));
  const timeForVisit = { from: '02:00 PM', to: '03:00 PM' };
  if (visit) keepVisit({ visit_date: '2026-03-06', timeForVisit, ...visit });
  const billing_address = { country_id: 'SA', city: 'Riyadh', region: 'Olaya' };
  const order = { ...ORDER, billing_address, extension_attributes: { is_lab: true } };
  network.answer(HISTORY, [order]);
  await showScreen(QVMyOrderDetails, { item: order });
  expect(screen.queryAllByText(/Riyadh/)).toHaveLength(places);
  screen.unmount();
  await showScreen(QVOrderSubmitted, {});
  await press('order_card');
  expect(screen.queryAllByText(/Riyadh/)).toHaveLength(places);
});

test('who goes to a branch of the laboratory reads which, and finds the way there', async () => {
  jest.setSystemTime(new Date('2026-03-04T10:00:00Z'));
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  const selectedBranch = { name: 'Riyadh, Malaz', latitude: '24.6634', longitude: '46.7349' };
  keepVisit({ visit_date: '2026-03-06', timeForVisit: { from: '02:00 PM', to: '03:00 PM' }, selectedBranch });
  const order = { ...ORDER, extension_attributes: { is_lab: true } };
  network.answer(HISTORY, [order]);
  await showScreen(QVMyOrder);
  expect(screen.getByText(/Malaz/)).toBeVisible();
  screen.unmount();
  await showScreen(QVMyOrderDetails, { item: order });
  await press('Map Location');
  expect(open).toHaveBeenCalledWith(expect.stringContaining('24.6634,46.7349'));
});

test.each([true, false])(
  'a session that ends (by itself: %s) leaves the day of a visit, and no name or number',
  async (hasRunOut) => {
    jest.setSystemTime(new Date('2026-03-04T08:00:00Z'));
    const visit = { visit_date: '2026-03-06', timeForVisit: { from: '10:00 AM', to: '' } };
    keepVisit({ ...visit, name: 'Huda Salem', phoneNum: '966 555123456' });
    const stop = atLogout(forgetPatients);
    logoutAction(store.dispatch, { hasRunOut });
    stop();
    expect(storage.getString('labVisits')).not.toMatch(/Huda|555123456/);
    await signIn();
    const order = {
      ...ORDER,
      created_at: momentOf('2026-03-04 08:00:02'),
      extension_attributes: { is_lab: true },
    };
    network.answer(HISTORY, [order]);
    await showScreen(QVMyOrderDetails, { item: order });
    expect(screen.getByText(/Friday 6 March/)).toBeTruthy();
  },
);

test.each([
  [{ is_lab: true, pharmacy_extra_data: '{"prescription_url":"https://files.test/1.pdf"}' }, false, true],
  [{ is_lab: false, pharmacy_extra_data: '{' }, true, false],
])('the details of %j: tax %s, prescription %s', async (extension_attributes, hasTax, hasPrescription) => {
  await showScreen(QVMyOrderDetails, { item: { ...ORDER, extension_attributes } });
  expect(Boolean(screen.queryByText('Tax'))).toBe(hasTax);
  expect(Boolean(screen.queryByText('Delivery fee'))).toBe(hasTax);
  expect(Boolean(screen.queryByText('View the prescription'))).toBe(hasPrescription);
});
