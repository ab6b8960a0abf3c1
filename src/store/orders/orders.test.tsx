import { fireEvent, screen } from '@testing-library/react-native';
import type { Order } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { momentOf } from '#/core/time/moments';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { Pressable } from '#/ui/buttons/Pressable';
import { ScrollingRows } from '#/ui/lists/ScrollingRows';
import { QVMyOrder } from './QVMyOrder';
import { QVMyOrderDetails } from './QVMyOrderDetails';
import { QVOrderSubmitted } from './QVOrderSubmitted';
import { amountText, orderAddress } from './wording';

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
});

test.each([
  [3.25, '3.25 SAR'],
  [-10.5, '-10.5 SAR'],
  [100 * 0.55, '55 SAR'],
  [undefined, '0 SAR'],
])('%s is shown as %s', (amount, shown) => {
  expect(unmarked(amountText(amount, 'SAR'))).toBe(shown);
});

test.each([
  ['en', 'عمان', ['a', 'b', 'Street', 'd'], ['Jordan, Amman', 'Khalda - Street']],
  ['ar', 'Amman', ['a', 'b', 'Street'], ['الأردن، عمان', 'Khalda']],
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
  test("shows the latest order's number once the history can be read", async () => {
    network.answer(HISTORY, offline, [ORDER, { entity_id: 80, increment_id: '000000080' }]);
    await showScreen(QVOrderSubmitted, {
      selectedPaymentMethod: 'debitcardondelivery',
      subtotal: 70,
      shipping_incl_tax: 15,
      totalAmount: 85,
    });
    expect(screen.getAllByText(/^\d+$/).map(({ props }) => props.children)).toEqual(['70', '15', '85']);
    await press('order_card');
    await press('btn_connectionFailedRetry');
    for (const text of ['000000081', /Mar 4, 2026/, 'In progress', 'Payment on delivery']) {
      expect(screen.getByText(text)).toBeTruthy();
    }
  });

  test('names the month in Arabic', async () => {
    speak('ar');
    network.answer(HISTORY, [ORDER]);
    await showScreen(QVOrderSubmitted, { selectedPaymentMethod: 'debitcardondelivery' });
    await press('order_card');
    expect(screen.getByText('4 مارس 2026')).toBeTruthy();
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

  test('of a failed payment does not say "sent", and asks for nothing', async () => {
    await showScreen(QVOrderSubmitted, { isFailed: true, fromEcommerce: true });
    expect(screen.queryByText('Your order has been sent')).toBeNull();
    expect(network.operations()).toEqual([]);
  });
});

test('the history asks for the pages 0, 2 and 3', async () => {
  network.answer(HISTORY, ({ data }) =>
    Array.from({ length: 20 }, (_, place) => ({ ...ORDER, entity_id: Number(data?.page) * 100 + place })),
  );
  await showScreen(QVMyOrder);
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
  [{ is_lab: true, pharmacy_extra_data: '{"prescription_url":"https://files.test/1.pdf"}' }, false, true],
  [{ is_lab: false, pharmacy_extra_data: '{' }, true, false],
])('the details of %j: tax %s, prescription %s', async (extension_attributes, hasTax, hasPrescription) => {
  await showScreen(QVMyOrderDetails, { item: { ...ORDER, extension_attributes } });
  expect(Boolean(screen.queryByText('Tax'))).toBe(hasTax);
  expect(Boolean(screen.queryByText('View the prescription'))).toBe(hasPrescription);
});
