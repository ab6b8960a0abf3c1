import { Constants } from '#/core/settings/constants';

const arabicDigits = '٠١٢٣٤٥٦٧٨٩';

/** Arabic-Indic digits as ASCII digits, and those that Persian, Urdu and Kurdish keyboards write. */
export function arabicNum(text?: string | null): string {
  return (text ?? '').replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16));
}

/** A code or a card's number as it was sent: copied ones bring blanks, hyphens and unseen marks along. */
export const digitsOf = (typed: string): string => arabicNum(typed).replace(/[\s\p{Cf}-]/gu, '');

/** ASCII digits as Arabic-Indic digits. */
export function convertToArabicNum(text = ''): string {
  return text.replace(/[0-9]/g, (digit) => arabicDigits.charAt(Number(digit)));
}

/** What a user typed as a number, with ASCII digits and "." as the decimal mark. */
export function convertToEnglishNum(value: unknown): string {
  return arabicNum(String(value ?? '').replace(/[٫،,]/g, '.'));
}

/**
 * Numbers among words, as in "7,5 ml", with ASCII digits and "." before decimals. "1,000" may be a thousand, and stays. The
 * point of ".5" is easily overlooked, and stands behind the 5 in an Arabic line.
 */
export function plainNumbers(text?: string | null): string {
  return arabicNum(text)
    .trim()
    .replaceAll('٫', '.')
    .replace(/(\d)[،,](?=\d{1,2}(?!\d))/g, '$1.')
    .replace(/^[،,](?=\d)|(?<![\p{L}\p{M}\d.)])\.(?=\d)/gu, '0.');
}

/** A typed measure as it is sent: "62.5" of "٦٢٫٥", "12" of "12.", and "26" of "26 كغ", which may be cut. Pounds stay. */
export function typedNumber(text = ''): string {
  return convertToEnglishNum(text)
    .replace(/(?<=\d)\s*(kg?|cm?|ك\p{L}*|سم?)\s*$/iu, '')
    .trim()
    .replace(/^(\d+)\.$/, '$1');
}

/** Many write what it is behind a number: "145 fasting", "84 kg". Without a single number, the text as it is. */
export function numberIn(text: string): string {
  const [number, ...more] = convertToEnglishNum(text).match(/\d+(\.\d+)?/g) ?? [];
  return number && more.length === 0 ? number : text;
}

/** A phone number as its bare digits, without "+" and without zeros in front; empty when it has no digits. */
export function formatMobileNumber(value: string | number): string {
  const [digits = ''] = arabicNum(String(value).replace('+', '')).trimStart().match(/^\d+/) ?? [];
  return digits.replace(/^0+(?=\d)/, '');
}

/** A whole number with at least two digits, for times. */
export function twoDigit(value: string | number): string {
  const number = Number.parseInt(String(value), 10) || 0;
  return number > 9 ? String(number) : `0${number}`;
}

/** A store price in the user's currency. No number until its rate is known: another currency's would mislead. */
export function getPrice(
  price: string | number,
  special?: readonly [unknown, string | number] | null,
  rate = Constants.currencyRate,
): number {
  return rate ? Number(special ? special[1] : price) * rate : Number.NaN;
}
