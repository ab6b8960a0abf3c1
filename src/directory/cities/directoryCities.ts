import { type Country, type CountryCity, countryList } from '#/core/countries/countries';
import type { DaleelCountry } from '#/core/records/directory';
import { beginsWith, matchesTyped } from '#/core/text/matchesTyped';
import { isRTL } from '#/platform/language';

export type DirectoryCity = CountryCity['city'] &
  Pick<Country, 'country_id' | 'country_arabic' | 'name_ar_normalized' | 'country_english' | 'iso2'>;

/** What narrows the list: typed letters, or a country with or without one of its cities. */
export type CitySearch = { text: string } | { countryId: number; cityId?: number };

/** Every city of the directory, by its name in the language of the app. */
export function directoryCities(): DirectoryCity[] {
  const sortName = (city: DirectoryCity) => (isRTL() ? city.arabicName : city.englishName.toLowerCase());
  return countryList
    .filter((country) => country.is_daleel)
    .flatMap(({ cities, country_id, country_arabic, name_ar_normalized, country_english, iso2 }) =>
      cities.map(({ city }) => ({
        ...city,
        country_id,
        country_arabic,
        name_ar_normalized,
        country_english,
        iso2,
      })),
    )
    .sort((a, b) => Number(sortName(a) > sortName(b)) - Number(sortName(a) < sortName(b)));
}

export function citiesFound(cities: DirectoryCity[], search: CitySearch): DirectoryCity[] {
  if ('countryId' in search) {
    const { countryId, cityId } = search;
    return cities.filter((city) => city.country_id === countryId && (!cityId || city.id === cityId));
  }
  const isNamedSo = ({ arabicName, englishName }: DirectoryCity) =>
    [arabicName, englishName].some((name) => beginsWith(name, search.text));
  return (
    cities
      .filter(({ name_ar_normalized, country_english, arabicName, englishName }) =>
        matchesTyped(`${name_ar_normalized} ${country_english} ${arabicName} ${englishName}`, search.text),
      )
      // Jordan's capital has the name of a country, all of whose cities match as well.
      .sort((one, other) => Number(isNamedSo(other)) - Number(isNamedSo(one)))
  );
}

export const recordOf = (city: DirectoryCity): DaleelCountry => ({
  country: city.name_ar_normalized,
  countryId: city.country_id,
  cityId: city.id,
  city: isRTL() ? city.arabicName : city.englishName,
  iso2: city.iso2,
});
