/*
 * Leads to the directory screen, which needs a place in the store first. A place from storage is
 * put into the store and used at once; failing that, a sheet offers to locate the user or to
 * choose by hand. A located place has to match a listed country and city before it is stored and
 * opened, and otherwise the user chooses by hand as well.
 */
import { countryList } from '#/core/countries/countries';
import { pushScreen } from '#/core/navigation';
import type { DaleelCountry } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { changeDaleelCountry } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { storedValue } from '#/core/utils/storedValue';
import { storeDaleelCountry } from '#/directory/shared/daleelCountry';
import { findMyPlace } from '#/directory/shared/findMyPlace';
import type { DirectoryPlace } from '#/ui/countries/geocoding';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

const KEY = 'daleelCountry';

/** Opens the doctors' directory at the place that was chosen last, or asks for one. */
export async function openDirectory(): Promise<void> {
  // The stored place is dispatched before the store is read below, so that the check sees it. With
  // nothing stored, a place already in the store still counts.
  const stored = await storedValue<DaleelCountry>(KEY);
  if (stored) Constants.store?.dispatch(changeDaleelCountry(stored));
  if (Constants.store?.getState().general.daleelCountry) pushScreen('QVNewDaleelIndex');
  else askForPlace();
}

function askForPlace(): void {
  QVActionSheet.show({
    title: t('select_location'),
    body: t('select_location_desc'),
    theme: 'theme2',
    icon: pregnancyValue('ic_map2', 'ic_map1'),
    buttons: [
      {
        label: t('useMyCurrentLocation'),
        icon: 'ic_current_location',
        action(close) {
          close();
          findMyPlace(openAt);
        },
      },
      {
        label: t('manualy_set_location'),
        secondary: true,
        action(close) {
          close();
          pushScreen('QVDaleelCountry');
        },
      },
    ],
  });
}

/** Many provinces are called like none of their cities: whoever is there says which city is theirs. */
function openAt({ countryId, cityId }: DirectoryPlace): void {
  // Only countries marked `is_daleel` qualify, and the city is looked up within the country found.
  // If either is missing, nothing is stored and the choice by hand opens.
  const country = countryList.find((one) => one.is_daleel && one.country_id === countryId);
  const city = country?.cities.find((one) => one.city.id === cityId)?.city;
  if (!country || !city) {
    pushScreen('QVDaleelCountry');
    return;
  }
  const { name_ar_normalized, iso2 } = country;
  const place = { country: name_ar_normalized, countryId, cityId: city.id, city: city.arabicName, iso2 };
  storeDaleelCountry(place);
  pushScreen('QVNewDaleelIndex');
}
