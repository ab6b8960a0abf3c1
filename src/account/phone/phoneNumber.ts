import {
  type Country,
  countryCode,
  countryInfo,
  countryOfNumber,
  supportedCountries,
} from '#/core/countries/countries';
import { visibleText } from '#/core/text/visibleText';
import { arabicNum, formatMobileNumber } from '#/core/utils/numbers';

/** The country of a phone number. `iso2` is missing when its dialling code is nobody's. */
export type PhoneCountry = { iso2?: string; countryCode: string };

export type PhoneNumber = PhoneCountry & { mobileNumber: string };

const DEFAULT_COUNTRY: PhoneCountry = { iso2: 'JO', countryCode: '962' };

const NATIONAL_NUMBER = /^\d{7,14}$/;

/**
 * What mobile numbers begin with where they are told from others, how many digits they have then, and with what another
 * number of as many begins.
 */
const MOBILE_NUMBERS: Record<string, [start: string, digits: number, other?: string] | undefined> = {
  '962': ['7', 9],
  '966': ['5', 9, '1'],
  '971': ['5', 9],
  '970': ['5', 9],
  '964': ['7', 10],
  '20': ['1', 10],
  '965': ['', 8],
  '968': ['', 8],
  '973': ['', 8],
  '974': ['', 8],
};

/** A mobile number of Jordan, Palestine, Saudi Arabia, the Emirates or Syria, where none looks like it. */
const NUMBER_OF_HOME = /^[579]\d{8}$/;
/** A mobile number of Oman, Kuwait or Qatar, where no landline looks like it. */
const NUMBER_OF_GULF = /^[79]\d{7}$/;
/** What nobody has in countries where many people from those live or visit. */
const NOT_THERE: Record<string, RegExp | undefined> = {
  '1': /^([579]\d{8}|\d{8})$/,
  '44': NUMBER_OF_HOME,
  '49': NUMBER_OF_HOME,
  '90': NUMBER_OF_HOME,
  '46': /^[59]\d{8}$/,
  '962': NUMBER_OF_GULF,
  '966': /^\d{8}$/,
  '20': NUMBER_OF_GULF,
};

/** Whether a number as it was typed is none, or may be wrong. Abroad, people give that of their home. */
export function phoneProblem({ countryCode, mobileNumber }: PhoneNumber): 'none' | 'doubtful' | undefined {
  if (!NATIONAL_NUMBER.test(mobileNumber)) return 'none';
  const number = formatMobileNumber(mobileNumber);
  if (NOT_THERE[countryCode]?.test(number)) return 'doubtful';
  const [start, digits, other] = MOBILE_NUMBERS[countryCode] ?? ['', number.length];
  const isRight = number.startsWith(start)
    ? number.length === digits
    : number.length < digits || (number.length === digits && number[0] === other);
  return isRight ? undefined : 'doubtful';
}

/** As the service takes it: the dialling code, a blank, the number, all without zeros in front. */
export function phoneText({ countryCode, mobileNumber }: PhoneNumber): string {
  return `${formatMobileNumber(countryCode)} ${formatMobileNumber(mobileNumber)}`;
}

/** The number by which the service knows an account, however it is written. */
export const loginNumber = (phone: string): string => phone.replace(/\D/g, '');

/**
 * Takes a stored number apart: "962 790000001", "+962 790000001" or "962790000001". `forcedCode`, a dialling code
 * or a number that begins with one, decides the country whatever the text says.
 */
export function parsePhone(text: string, forcedCode = ''): PhoneNumber {
  const forced = forcedCode && codeOfNumber(forcedCode);
  const [code = '', ...pieces] = text.split(' ');

  if (pieces.length > 0) {
    const mobileNumber = pieces[0] ?? '';
    if (forcedCode) return { ...(forced || DEFAULT_COUNTRY), mobileNumber };
    const countryCode = code.replace('+', '');
    return { iso2: countryInfo(countryCode)?.iso2, countryCode, mobileNumber };
  }
  const country = forcedCode ? forced : codeOfNumber(text);
  if (!country) return { ...DEFAULT_COUNTRY, mobileNumber: text };
  const number = text.replace('+', '');
  // A number that was stored without its dialling code keeps all its digits.
  const isWhole = number.startsWith(country.countryCode);
  return { ...country, mobileNumber: isWhole ? number.slice(country.countryCode.length) : number };
}

/** As numbers are written on cards and pages. One blank may begin what goes on. */
const SEPARATORS = /[\s()./\u2010-\u2015-]/g;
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
  return isLonger && another?.country_code?.length === LONG_CODE ? parsePhone(digits) : { mobileNumber };
}

function codeOfNumber(number: string): PhoneCountry | undefined {
  const country = countryOfNumber(number);
  return country && phoneCountry(country);
}

const phoneCountry = ({ iso2, country_code }: Country): PhoneCountry => ({
  iso2,
  countryCode: country_code ?? '',
});

/** The user's own country, also where no doctors are offered: under another's code their number may be a stranger's. */
export async function detectedCountry(): Promise<PhoneCountry | undefined> {
  const country = countryInfo(await countryCode());
  return country ? phoneCountry(country) : undefined;
}

/** The countries that a phone field offers. */
export async function diallingCountries(): Promise<Country[]> {
  return (await supportedCountries()).filter(({ country_code }) => country_code);
}
