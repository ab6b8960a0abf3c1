import {
  type Country,
  countryCode,
  countryInfo,
  countryList,
  supportedCountries,
} from '#/core/countries/countries';
import { visibleText } from '#/core/text/visibleText';
import { arabicNum, formatMobileNumber } from '#/core/utils/numbers';

/** The country of a phone number. `iso2` is missing when its dialling code is nobody's. */
export type PhoneCountry = { iso2?: string; countryCode: string };

export type PhoneNumber = PhoneCountry & { mobileNumber: string };

const DEFAULT_COUNTRY: PhoneCountry = { iso2: 'JO', countryCode: '962' };

const NATIONAL_NUMBER = /^\d{7,14}$/;

export const isNationalNumber = (text: string): boolean => NATIONAL_NUMBER.test(text);

/** As the service takes it: the dialling code, a blank, the number, all without zeros in front. */
export function phoneText({ countryCode, mobileNumber }: PhoneNumber): string {
  return `${formatMobileNumber(countryCode)} ${formatMobileNumber(mobileNumber)}`;
}

/** The number by which the service knows an account, out of what a phone field gives. */
export const loginNumber = (fieldValue: string): string => fieldValue.replace(' ', '');

/**
 * Takes a stored number apart: "962 790000001", "+962 790000001" or "962790000001". `forcedCode`, a dialling code
 * or a number that begins with one, decides the country whatever the text says.
 */
export function parsePhone(text: string, forcedCode = ''): PhoneNumber {
  const forced = forcedCode && countryOfNumber(forcedCode);
  const [code = '', ...pieces] = text.split(' ');

  if (pieces.length > 0) {
    const mobileNumber = pieces[0] ?? '';
    if (forcedCode) return { ...(forced || DEFAULT_COUNTRY), mobileNumber };
    const countryCode = code.replace('+', '');
    return { iso2: countryInfo(countryCode)?.iso2, countryCode, mobileNumber };
  }
  const country = forcedCode ? forced : countryOfNumber(text);
  if (!country) return { ...DEFAULT_COUNTRY, mobileNumber: text };
  const number = text.replace('+', '');
  // A number that was stored without its dialling code keeps all its digits.
  const isWhole = number.startsWith(country.countryCode);
  return { ...country, mobileNumber: isWhole ? number.slice(country.countryCode.length) : number };
}

/** As numbers are written on cards and pages. One blank may begin what goes on. */
const SEPARATORS = /[\s().\u2010-\u2015-]/g;
/** National numbers are shorter than their whole ones, also those that happen to begin with a dialling code. */
const SHORTEST_WHOLE = 10;
const LONG_CODE = 3;

/**
 * What typing changes: the number, or also the country. A number can be typed as the profile shows it, whole: with "+",
 * with "00" or with neither.
 */
export function typedPhone(text: string, { countryCode }: PhoneCountry): Partial<PhoneNumber> {
  const visible = visibleText(text);
  const mobileNumber = arabicNum(visible.length > 2 ? visible.replace(SEPARATORS, '') : visible);
  const digits = mobileNumber.replace(/^(\+|00)/, '');
  if (digits.length < SHORTEST_WHOLE) return { mobileNumber };
  if (digits !== mobileNumber) return parsePhone(digits);

  const isLonger = digits.length > SHORTEST_WHOLE;
  if (digits.startsWith(countryCode) && (isLonger || countryCode.length === LONG_CODE)) {
    return { mobileNumber: digits.slice(countryCode.length) };
  }
  const another = countryOfNumber(digits);
  return isLonger && another?.countryCode.length === LONG_CODE ? parsePhone(digits) : { mobileNumber };
}

/** The first country of the table with whose dialling code the number begins. */
function countryOfNumber(number: string): PhoneCountry | undefined {
  const digits = number.replace('+', '');
  const country = countryList.find(({ country_code }) => country_code && digits.startsWith(country_code));
  return country && phoneCountry(country);
}

const phoneCountry = ({ iso2, country_code }: Country): PhoneCountry => ({
  iso2,
  countryCode: country_code ?? '',
});

/** The user's own country, where the service is offered there. */
export async function detectedCountry(): Promise<PhoneCountry | undefined> {
  const country = countryInfo(await countryCode());
  const supported = country && (await supportedCountries()).some(({ iso2 }) => iso2 === country.iso2);
  return supported ? phoneCountry(country) : undefined;
}

/** The countries that a phone field offers. */
export async function diallingCountries(): Promise<Country[]> {
  return (await supportedCountries()).filter(({ country_code }) => country_code);
}
