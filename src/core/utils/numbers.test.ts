import { Constants } from '#/core/settings/constants';
import {
  convertToArabicNum,
  convertToEnglishNum,
  formatMobileNumber,
  getPrice,
  plainNumbers,
} from './numbers';

test.each([
  ['١٢٫٥', '12.5'],
  ['1,5', '1.5'],
  [undefined, ''],
  [0, '0'],
])('a typed %s is read as "%s"', (typed, number) => {
  expect(convertToEnglishNum(typed)).toBe(number);
});

test.each([
  [' ٧٫٥ مل', '7.5 مل'],
  ['7,5 مل، مع الأكل', '7.5 مل، مع الأكل'],
  ['1,000 ملغ', '1,000 ملغ'],
  ['.٢٥-.5 mg', '0.25-0.5 mg'],
  ['،5 حبة', '0.5 حبة'],
  ['1، والخميس ٫٥', '1، والخميس 0.5'],
  ['حبة يومياً.2 مساء ...3', 'حبة يومياً.2 مساء ...3'],
  ['50,000 IU', '50,000 IU'],
])('of the dose "%s", "%s" is kept', (typed, kept) => {
  expect(plainNumbers(typed)).toBe(kept);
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
  expect(getPrice(12)).toBeNaN();
  Constants.currencyRate = 0.5;
  expect(getPrice('12')).toBe(6);
  expect(getPrice(12, [true, 9])).toBe(4.5);
});
