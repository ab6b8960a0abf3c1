import { countryList } from '#/core/countries/countries';
import { Constants } from '#/core/settings/constants';
import { httpFetch } from '#/platform/network/http';

/** The names are Arabic in both languages. The city is missing when the address names none of the country's. */
export type DirectoryPlace = { country: string; countryId: number; city?: string; cityId?: number };

const GEOCODING_URL = 'https://maps.googleapis.com/maps/api/geocode/json';

/** Tells which country and city of the doctors' directory a position lies in. Outside them, or without an answer, nothing is called. */
export async function findMatchCountries(
  latitude: number,
  longitude: number,
  onMatch: (place: DirectoryPlace) => void,
): Promise<void> {
  const address = await addressOf(latitude, longitude);
  const place = address && placeOf(address);
  if (place) onMatch(place);
}

async function addressOf(latitude: number, longitude: number): Promise<string | undefined> {
  const query = new URLSearchParams({
    key: Constants.GMK ?? '',
    latlng: `${latitude},${longitude}`,
    result_type: 'administrative_area_level_1',
  });
  try {
    const answer = await (await httpFetch(`${GEOCODING_URL}?${query}`)).json();
    return answer.results[0].formatted_address;
  } catch {
    return undefined;
  }
}

/** In Jordan, where the service is at home, an address that names no city counts as Amman. */
function placeOf(address: string): DirectoryPlace | undefined {
  const names = wordsOf(address);
  const covered = countryList.filter((country) => country.is_daleel);
  const country = covered.findLast((country) => names.includes(wordsOf(country.country_english)));
  if (!country) return undefined;
  const cities = country.cities.map(({ city }) => city);
  const city = cities.findLast(({ englishName }) => names.includes(wordsOf(englishName)));
  const home = country === covered[0] ? cities[0] : undefined;
  const found = city ?? home;
  return {
    country: country.country_arabic,
    countryId: country.country_id,
    ...(found && { city: found.arabicName, cityId: found.id }),
  };
}

/** Between blanks, so that "Oman" is not found in "Romania". */
function wordsOf(text: string): string {
  return ` ${text
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim()} `;
}
