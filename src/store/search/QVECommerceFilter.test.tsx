import { act, fireEvent, screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { pass } from '#/testing/app';
import { after, network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { product } from '#/testing/shop';
import { QVECommerceFilter } from './QVECommerceFilter';
import { searchQuery } from './searchChoice';

/** The results' own queries: the price window asks for one product. */
const asked = () =>
  network
    .sent('GET products')
    .map((query) => Object.values(query ?? {}).join(' '))
    .filter((query) => !query.startsWith('1 1 '));

beforeEach(() => {
  const brands = ['North', 'South', 'East', 'West'].map((label, place) => ({ label, value: `${place + 1}` }));
  network.answer('GET products/attributes/brand/options', brands);
  network.answer('GET products', { items: [product('A')], total_count: 41 });
});

test('a query numbers its groups on, with the status last and without a condition', () => {
  Constants.currencyRate = 5;
  const options = ['7', '3'].map((value) => ({ label: value, value }));
  const key = (group: number, name: string) => `searchCriteria[filterGroups][${group}][filters][0][${name}]`;
  expect(
    Object.entries(
      searchQuery(
        'a b',
        { categories: [], brands: options, price: { min: 0, max: 100 }, sort: 'PriceFromHL' },
        40,
      ),
    ),
  ).toEqual([
    ['searchCriteria[currentPage]', 3],
    ['searchCriteria[pageSize]', 20],
    [key(0, 'field'), 'name'],
    [key(0, 'value'), '%a b%'],
    [key(0, 'conditionType'), 'like'],
    [key(1, 'field'), 'brand'],
    [key(1, 'value'), '7,3'],
    [key(1, 'conditionType'), 'in'],
    [key(2, 'field'), 'price'],
    [key(2, 'value'), '0'],
    [key(2, 'conditionType'), 'from'],
    [key(3, 'field'), 'price'],
    [key(3, 'value'), '20'],
    [key(3, 'conditionType'), 'to'],
    ['searchCriteria[sortOrders][0][field]', 'price'],
    ['searchCriteria[sortOrders][0][direction]', 'desc'],
    [key(4, 'field'), 'status'],
    [key(4, 'value'), '1'],
  ]);
});

test('the first letter is searched at once, the rest after a pause, and a late answer never shows', async () => {
  network.answer('GET products', after(5000, { items: [product('V')] }), { items: [product('C')] });
  await showScreen(QVECommerceFilter);
  for (const text of ['v', 'vit', 'vitamin c&d']) await fill('product_search_txt', text);
  await pass(1000);
  await pass(5000);
  expect(asked()).toEqual(['1 20 name %v% like status 1', '1 20 name %vitamin c&d% like status 1']);
  expect(screen.getAllByText(/^Product /).map(({ props }) => props.children)).toEqual(['Product C']);
});

test('the price window spans the products that were found, in the currency of the country', async () => {
  Constants.COUNTRY_CODE = 'IQ';
  network.answer('GET directory/currency', {
    default_display_currency_code: 'IQD',
    exchange_rates: [{ currency_to: 'IQD', rate: 1850 }],
  });
  network.answer('GET products', ({ data = {} }) => ({
    items: [product('A', { price: Object.values(data).includes('asc') ? 3 : 60.2 })],
  }));
  await showScreen(QVECommerceFilter, { categoryData: { id: 9, name: 'Skin' }, onlyOneCategoryMood: true });
  await press('Sort by');
  const slide = (end: string, value: number) =>
    act(
      () =>
        void fireEvent(
          screen.getByTestId(`price_${end}`, { includeHiddenElements: true }),
          'valueChange',
          value,
        ),
    );
  expect(screen.getByText('5000 IQD')).toBeTruthy();
  expect(screen.getByText('112000 IQD')).toBeTruthy();

  slide('to', 37_000);
  await press('Filter');
  expect(asked().at(-1)).toBe('1 20 category_id 9 in price 2.7027027027027026 from price 20 to status 1');
  await press('Sort by');
  slide('to', 112_000);
  await press('Filter');
  expect(asked().at(-1)).toBe('1 20 category_id 9 in status 1');
});

test('the results follow every change of the choice once its panel has closed', async () => {
  await showScreen(QVECommerceFilter, { categoryData: { id: 9, name: 'Skin' }, onlyOneCategoryMood: true });
  expect(screen.queryByText('Categories')).toBeNull();
  const steps = [
    ['Filter by brand', 'North', 'Filter by brand'],
    ['Filter by brand', 'North', 'South', 'Filter'],
    ['Filter by brand', 'East', 'West', 'North', 'Sort by', 'New arrivals', 'Filter'],
  ];
  for (const name of steps.flat()) await press(name);
  expect(screen.getByText('Found 41 products')).toBeTruthy();
  expect(screen.getAllByLabelText(/^Delete: /)).toHaveLength(4);
  await press('Read more');
  await press('Delete: New arrivals');

  expect(asked().map((query) => query.replace('1 20 category_id 9 in ', ''))).toEqual([
    'status 1',
    'brand 1 in status 1',
    'brand 2 in status 1',
    'brand 2,3,4,1 in created_at desc status 1',
    'brand 2,3,4,1 in status 1',
  ]);
});
