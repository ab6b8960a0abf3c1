import { Constants } from '#/core/settings/constants';

const arabicDigits = '٠١٢٣٤٥٦٧٨٩';

/** Arabic-Indic digits as ASCII digits, and those that Persian, Urdu and Kurdish keyboards write. */
export function arabicNum(text = ''): string {
  return text.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16));
}

/** ASCII digits as Arabic-Indic digits. */
export function convertToArabicNum(text = ''): string {
  return text.replace(/[0-9]/g, (digit) => arabicDigits.charAt(Number(digit)));
}

/** What a user typed as a number, with ASCII digits and "." as the decimal mark. */
export function convertToEnglishNum(value: unknown): string {
  return arabicNum(String(value ?? '').replace(/[٫،,]/g, '.'));
}

/** A typed number as it is sent: "62.5" of "٦٢٫٥", and "12" of "12.". */
export function typedNumber(text = ''): string {
  return convertToEnglishNum(text)
    .trim()
    .replace(/^(\d+)\.$/, '$1');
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

/** A store price in the user's currency, empty until its rate is known: another currency's would mislead. */
export function getPrice(
  price: string | number,
  special?: readonly [unknown, string | number] | null,
  rate = Constants.currencyRate,
): string {
  if (!rate) return '';
  return (Number(special ? special[1] : price) * rate).toFixed(3);
}
