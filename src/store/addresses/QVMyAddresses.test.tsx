import { screen } from '@testing-library/react-native';

import { openScreens, signIn, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVMyAddresses } from './QVMyAddresses';

beforeEach(() => signIn());

test.each([
  [status(404, { message: 'No customer' }), 'You have not previously entered any address'],
  [offline, 'Retry'],
])(
  'a list that fails makes the member a customer, and is called empty only when refused',
  async (answer, text) => {
    network.answer('GET order/addresses', answer);
    network.answer('POST order/create-customer', {});
    await showScreen(QVMyAddresses);
    expect(screen.getByText(text)).toBeTruthy();
    expect(network.sent('POST order/create-customer')).toEqual([{}]);
  },
);

const homeAndWork = [
  { id: 5, street: ['Home'], city: 'Amman' },
  { id: 6, street: ['Work'], city: 'Amman' },
];

test('an edit opens the address whose menu was pressed', async () => {
  network.answer('GET order/addresses', homeAndWork);
  await showScreen(QVMyAddresses);
  for (const name of ['Options for the address: Work', 'Edit address']) await press(name);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugDeliveryChooseAddress',
    params: { addressId: 6, editMode: true },
  });
});

test('a delete that fails says why, and the list is read again', async () => {
  network.answer('GET order/addresses', homeAndWork);
  network.answer('DELETE order/delete-address', status(422, [{ message: 'An order is on its way there.' }]));
  await showScreen(QVMyAddresses);
  for (const name of ['Options for the address: Work', 'Delete address', 'Delete']) await press(name);
  expect(alertText()).toBe('An order is on its way there.');
  expect(network.sent('DELETE order/delete-address')).toEqual([{ address_id: 6 }]);
  expect(tracked('Address Deleted')).toMatchObject([{ Status: 'Failed' }]);
  expect(network.sent('GET order/addresses')).toHaveLength(2);
});
