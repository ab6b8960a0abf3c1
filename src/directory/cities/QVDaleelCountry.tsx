import { useEffect, useLayoutEffect } from 'react';

import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { CourierCities } from './CourierCities';

type Params = { onBack?: true; excludeDoctors?: boolean; doctorsOnly?: boolean };

/** Chooses a city. With `onBack` it is one that the courier of a cash payment serves. */
export function QVDaleelCountry({ navigation, route }: ScreenProps<Params>) {
  useLayoutEffect(() => navigation.setOptions({ title: t('select_search_location') }), [navigation]);
  useEffect(() => pending("QVDaleelCountry: the directory's own cities"), []);
  if (!route.params?.onBack) return <QVNoResult source="noLocation" title={t('notAvailableYet')} />;
  return (
    <CourierCities
      onChoose={({ city_ar, city_en }) =>
        navigation.popTo('QVCashOnDelivery', { city: city_ar, cityEn: city_en }, { merge: true })
      }
    />
  );
}
