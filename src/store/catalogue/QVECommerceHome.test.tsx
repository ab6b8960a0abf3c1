/*
 * Checks the store's home screen against a faked network: which categories get a section or a
 * chip, how failed shelves are retried, and how a member's cart and wish list reach the badges and
 * cells. The shared setup answers with six categories, each chosen for one case, and with ten
 * products for any category but 6. Tests replace single answers, before the screen opens or
 * between presses, to bring about failures and later states.
 */
import { screen } from '@testing-library/react-native';

import { signIn } from '#/testing/app';
import { network, offline, type SentRequest } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { cart, product } from '#/testing/shop';
import { QVECommerceHome } from './QVECommerceHome';

/**
 * The query parameter in which the listing sends its category id. It depends on the category being
 * the first filter of group 0.
 */
const CATEGORY = 'searchCriteria[filterGroups][0][filters][0][value]';
const category = (id: number, fields = {}) => ({ id, name: `Shelf ${id}`, is_active: true, ...fields });
const names = (role: 'header' | 'tab') =>
  screen.getAllByRole(role).map(({ props }) => props.accessibilityLabel ?? props.children);

/**
 * Category 5 gets products 5.0 to 5.9, so a test id tells which shelf a cell belongs to.
 */
function tenOf({ data }: SentRequest) {
  const id = data?.[CATEGORY];
  return { items: id === '6' ? [] : Array.from({ length: 10 }, (_, place) => product(`${id}.${place}`)) };
}

beforeEach(() => {
  // 1 and 2 fill the two window places, 3 has a child and so gets neither section nor chip,
  // inactive 4 has a section but no chip, 5 has both, and 6 is without products and so has only a
  // chip.
  const children_data = [
    category(1),
    category(2),
    category(3, { children_data: [category(31)] }),
    category(4, { is_active: false }),
    category(5),
    category(6),
  ];
  network.answer('GET custom/categories', { children_data });
  network.answer('GET products', tenOf);
  network.answer('GET banners', [{ ads_banner_id: 1, imageUrl: 'https://ads.example.com/1.png' }]);
});

test('the place of a category decides its section and whether it has a chip', async () => {
  await showScreen(QVECommerceHome);
  expect(names('tab')).toEqual(['all Categories', 'Shelf 5', 'Shelf 6']);
  expect(names('header')).toEqual(['Shop', 'Shelf 1', 'Shelf 2', 'Shelf 4', 'Shelf 5']);
  const counts = (id: number) =>
    ['product', 'cart', 'heart'].map((part) => screen.queryAllByTestId(new RegExp(`^${part}_${id}`)).length);
  // Small cells have neither cart nor heart, grid cells have both, and large ones have a cart only
  // and stop at six of the ten products.
  expect([1, 2, 5].map(counts)).toEqual([
    [10, 0, 0],
    [10, 10, 10],
    [6, 6, 0],
  ]);

  await press('Shelf 6');
  expect(screen.getByText('There are no products available right now')).toBeTruthy();
  network.answer('GET products', offline);
  // The same chip again: Retry can only appear if this second tap asks for the products anew.
  await press('Shelf 6');
  expect(screen.getByText('Retry')).toBeTruthy();
});

test('shelves that could not be read are said once, and one Retry fills them all', async () => {
  network.answer('GET products', offline);
  await showScreen(QVECommerceHome);
  expect(screen.queryAllByTestId(/^product_/)).toEqual([]);
  network.answer('GET products', tenOf);
  await press('Retry');
  expect(names('header')).toEqual(['Shop', 'Shelf 1', 'Shelf 2', 'Shelf 4', 'Shelf 5']);
  expect(screen.queryByText('Retry')).toBeNull();
});

test("the store opens with the member's counts, and a cell takes out the last line of its product", async () => {
  await signIn();
  const lines = [
    ...cart({ A: 3, B: 4 }).items,
    ...[1, 2].map((item_id) => ({ item_id, sku: '2.0', qty: 2 })),
  ];
  network.answer('GET carts/mine', { items: lines }, cart({ A: 9 }));
  network.answer('GET wishlist', {
    items: [8, 9].map((wishlist_item_id) => ({ wishlist_item_id, sku: '2.1' })),
  });
  network.answer('DELETE carts/mine/items/2', true);
  network.answer('DELETE wishlist/{id}', true);
  await showScreen(QVECommerceHome);
  expect(screen.getByLabelText('Shopping cart, 11')).toHaveTextContent(/9\+/);

  await press('cart_2.0');
  expect(screen.getByLabelText('Shopping cart, 9')).toHaveTextContent('9');
  await press('heart_2.1');
  // The product is on the wish list twice, as entries 8 and 9, and one press must remove both.
  expect(network.sent('DELETE wishlist/{id}')).toHaveLength(2);
});
