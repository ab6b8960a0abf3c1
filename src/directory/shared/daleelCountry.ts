import { countryInfo } from '#/core/countries/countries';
import type { DaleelCountry } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { changeDaleelCountry } from '#/core/store/general';
import { keyValue } from '#/platform/storage/keyValue';

/** Makes a city the one that the whole directory searches in, also after a restart. */
export function storeDaleelCountry(record: DaleelCountry): void {
  keyValue.set('daleelCountry', JSON.stringify(record));
  Constants.store?.dispatch(changeDaleelCountry(record));
}

/** The chosen city, or else the app's country without a city. Empty when not even that is known. */
export function searchArea(): Partial<DaleelCountry> {
  const chosen = Constants.store?.getState().general.daleelCountry;
  if (chosen) return chosen;
  const own = countryInfo(Constants.COUNTRY_CODE);
  return own ? { countryId: own.country_id, iso2: own.iso2 } : {};
}
