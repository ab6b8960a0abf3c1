import { Constants } from '#/core/settings/constants';
import { plainAlef } from '#/core/text/plainAlef';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { countryRows } from './countryRows';
import directoryCities from './directoryCities.json';

export type CountryCity = { city: { id: number; englishName: string; arabicName: string } };

export type Country = {
  country_id: number;
  country_arabic: string;
  /** The Arabic name without hamza on alef and without brackets. */
  name_ar_normalized: string;
  country_english: string;
  /** 1 where the doctors' directory covers the country. */
  is_daleel: 0 | 1;
  iso2: string;
  /** The dialling code, without "+". */
  country_code: string | null;
  cities: readonly CountryCity[];
  currencyCode?: string;
};

/** The ids of the cities are the directory server's: an installation fills in its own. */
const citiesOf: Record<string, CountryCity['city'][] | undefined> = directoryCities;

const defaultSupportedCodes = ['JO', 'AE', 'EG', 'SA', 'IQ', 'PS', 'IL', 'QA', 'KW', 'BH', 'OM', 'IE'];

export const countryList: readonly Country[] = countryRows.map(
  ([id, iso2, diallingCode, english, arabic, currencyCode, inDirectory]): Country => ({
    country_id: id,
    country_arabic: arabic,
    name_ar_normalized: plainAlef(arabic).replace(/[()]/g, ''),
    country_english: english,
    is_daleel: inDirectory ?? 0,
    iso2,
    country_code: diallingCode || null,
    cities: (citiesOf[id] ?? []).map((city) => ({ city })),
    currencyCode,
  }),
);

/** Where the user is, as an ISO code; nothing when neither the service nor the SIM card has said it. */
export async function countryCode(): Promise<string | null> {
  if (!Constants.COUNTRY_CODE) {
    const code = await device.carrierCountry().catch(() => null);
    // The service may have named the country in the meantime, and it knows better than the SIM card.
    if (code !== null && !Constants.COUNTRY_CODE) Constants.COUNTRY_CODE = code.toUpperCase();
  }
  return Constants.COUNTRY_CODE === 'IL' ? 'PS' : Constants.COUNTRY_CODE;
}

/** The country of an ISO code or of a dialling code without "+". */
export function countryInfo(code: string | null | undefined): Country | null {
  if (!code) return null;
  const wanted = code.toUpperCase();
  return countryList.find(({ iso2, country_code }) => wanted === iso2 || wanted === country_code) ?? null;
}

/** The countries in which the service is offered: what it said last, or the ones it began with. */
export async function supportedCountryCodes(): Promise<string[]> {
  const stored = await keyValue.get('supportedCountryCodes');
  if (!stored) return defaultSupportedCodes;
  try {
    const codes: unknown = JSON.parse(stored) ?? [];
    if (Array.isArray(codes)) return codes.filter((code) => typeof code === 'string');
  } catch {}
  return defaultSupportedCodes;
}

export async function supportedCountries(): Promise<Country[]> {
  const codes = await supportedCountryCodes();
  return countryList.filter(({ iso2 }) => iso2 && codes.includes(iso2));
}

export async function isInSupportedCountry(): Promise<boolean> {
  const country = countryInfo(await countryCode());
  return country !== null && (await supportedCountryCodes()).includes(country.iso2);
}
