/*
 * Holds `counted` and `daysText` to their texts in both languages, with numbers from each range
 * that has its own Arabic form.
 */
import { speak } from '#/testing/app';
import { counted } from './counted';
import { daysText } from './daysText';

// 103 goes by its rest of 3. "1-2" becomes NaN, fails every comparison and so takes the last form,
// in English the plural.
test.each([
  [0, '0 منتج', '0 products'],
  [1, 'منتج واحد', '1 product'],
  [2, 'منتجان', '2 products'],
  [10, '10 منتجات', '10 products'],
  ['14', '14 منتجاً', '14 products'],
  [100, '100 منتج', '100 products'],
  [103, '103 منتجات', '103 products'],
  ['0.5', '0.5 منتج', '0.5 products'],
  ['1-2', '1-2 منتج', '1-2 products'],
])('%s products', (count, arabic, english) => {
  speak('ar');
  expect(counted('productsCounted', count)).toBe(arabic);
  speak('en');
  expect(counted('productsCounted', count)).toBe(english);
});

test.each([
  [1, 'يوم واحد', '1 day'],
  [2, 'يومين', '2 days'],
  [14, '14 يوماً', '14 days'],
])('for %s days', (days, arabic, english) => {
  speak('ar');
  expect(daysText(days)).toBe(arabic);
  speak('en');
  expect(daysText(days)).toBe(english);
});
