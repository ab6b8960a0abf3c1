import '#/testing/app';

import { checkItemData } from './productRules';

const attributes = (values: Record<string, string | undefined>) =>
  Object.entries(values).flatMap(([attribute_code, value]) => (value ? [{ attribute_code, value }] : []));

test.each([
  ['2030-03-09T23:59:59', '2030-03-10 00:00:00', '2030-03-20 00:00:00', false],
  ['2030-03-10T00:00:00', '2030-03-10 18:00:00', '2030-03-20 00:00:00', true],
  ['2030-03-20T23:59:59', '2030-03-10 00:00:00', '2030-03-20 00:00:00', true],
  ['2030-03-21T00:00:00', '2030-03-10 00:00:00', '2030-03-20 00:00:00', false],
  ['2030-03-15T12:00:00', '2030-03-10 00:00:00', undefined, false],
  ['2030-03-15T12:00:00', undefined, '2030-03-20 00:00:00', false],
])('at %s an offer and a novelty from %s to %s hold: %s', (now, from, to, holds) => {
  jest.setSystemTime(new Date(now));
  const offer = attributes({ special_price: '20', special_from_date: from, special_to_date: to });
  expect(checkItemData(offer, 'specialPrice')).toEqual(holds && [true, '20']);
  expect(checkItemData(attributes({ news_from_date: from, news_to_date: to }), 'date')).toBe(holds);
});

test('of two pictures the later one counts, and without any there is no address', () => {
  const twice = [...attributes({ image: 'a.jpg' }), ...attributes({ image: 'b.jpg' })];
  expect(checkItemData(twice, 'image')).toBe('https://store.example.com/media/catalog/product/b.jpg');
  expect(checkItemData(undefined, 'image')).toBeUndefined();
});
