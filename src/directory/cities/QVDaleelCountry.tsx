import { useEffect, useLayoutEffect } from 'react';
import { Keyboard } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { storeDaleelCountry } from '#/directory/shared/daleelCountry';
import { CourierCities } from './CourierCities';
import { DirectoryCityList } from './DirectoryCityList';
import { type DirectoryCity, recordOf } from './directoryCities';

type ChosenCity = { cityId: number; cityName: string };

type Params = {
  /** The kind of place that is listed after the choice. Without one the directory's home opens. */
  locationType?: string;
  /** The choice goes back to the opener. */
  onDone?: (city: ChosenCity) => void;
  /** The cities are those that the courier of a cash payment serves. */
  onBack?: boolean;
};

/** Chooses the city that the directory searches in. */
export function QVDaleelCountry({ navigation, route }: ScreenProps<Params>) {
  const { locationType, onDone, onBack } = route.params ?? {};
  const title = t(onBack ? 'select_city' : 'select_search_location');
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  useEffect(() => Keyboard.dismiss(), []);

  const choose = (city: DirectoryCity) => {
    const record = recordOf(city);
    storeDaleelCountry(record);
    if (onDone) {
      onDone({ cityId: record.cityId, cityName: record.city });
      navigation.goBack();
    } else if (locationType) navigation.replace('QVDaleelSearch', { locationType });
    else navigation.replace('QVNewDaleelIndex');
  };

  if (!onBack) return <DirectoryCityList onChoose={choose} />;
  return (
    <CourierCities
      onChoose={({ city_ar, city_en }) =>
        navigation.popTo('QVCashOnDelivery', { city: city_ar, cityEn: city_en }, { merge: true })
      }
    />
  );
}
