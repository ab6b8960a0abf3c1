import { Constants } from '#/core/settings/constants';
import { convertToArabicNum, convertToEnglishNum, formatMobileNumber, getPrice } from './numbers';

test.each([
  ['١٢٫٥', '12.5'],
  ['1,5', '1.5'],
  [undefined, ''],
  [0, '0'],
])('a typed %s is read as "%s"', (typed, number) => {
  expect(convertToEnglishNum(typed)).toBe(number);
});

test('Arabic digits are written digit for digit', () => {
  expect(convertToArabicNum('1446/09/03')).toBe('١٤٤٦/٠٩/٠٣');
});

test.each([
  ['+00962 79', '962'],
  ['٠٧٩٠١٢٣٤٥٦', '790123456'],
  [' 962790123456789012', '962790123456789012'],
  ['abc', ''],
])('the phone number %s is sent as "%s"', (typed, number) => {
  expect(formatMobileNumber(typed)).toBe(number);
});

test('a price is shown in the user’s currency, and not before its rate is known', () => {
  Constants.currencyRate = undefined;
  expect(getPrice(12)).toBe('');
  Constants.currencyRate = 0.5;
  expect(getPrice('12')).toBe('6.000');
  expect(getPrice(12, [true, 9])).toBe('4.500');
});
