/*
 * Lists the places of one kind in one city under a search field. The route gives the kind and the
 * first keyword, and the area is read once, when the screen opens. The callback of `useSearchText`
 * raises `round`, which is the key of `LocationList`, so a new round mounts a fresh list instead
 * of updating the old one. Without a city the screen draws nothing and gives way to the choice of
 * a country.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { countryInfo } from '#/core/countries/countries';
import { LocationType } from '#/core/records/directory';
import type { ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { DirectoryHeader } from '#/directory/DirectoryHeader';
import { LocationList } from '#/directory/search/LocationList';
import { useSearchText } from '#/directory/search/useSearchText';
import { searchArea } from '#/directory/shared/daleelCountry';
import { countryName } from '#/ui/countries/CountryRow';
import type { IconName } from '#/ui/icons/registry';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVNewLocationCell } from './QVNewLocationCell';

const PAGE_SIZE = 50;

type Kind = { label: TextKey; icon: IconName; pregnancyIcon?: IconName };

const kinds: Record<string, Kind | undefined> = {
  [LocationType.hospital]: { label: 'hospitals', icon: 'ic_daleel_hospital' },
  [LocationType.lab]: { label: 'labs', icon: 'ic_daleel_lab', pregnancyIcon: 'ic_daleel_lab_Preg' },
  [LocationType.pharmacy]: {
    label: 'pharmacies',
    icon: 'ic_daleel_pharmacy',
    pregnancyIcon: 'ic_daleel_pharmacy_preg',
  },
};
const otherKind: Kind = { label: 'pharmacies', icon: 'ic_daleel_hospital' };

/** The hospitals, the laboratories or the pharmacies of the chosen city. */
export function QVDaleelSearch({
  navigation,
  route,
}: ScreenProps<{ locationType: string; keyword?: string }>) {
  const { locationType } = route.params;
  // A kind without a `pregnancyIcon` uses its `icon` in both editions, as the hospitals do. A
  // `locationType` outside the table gets `otherKind`, so the label and the icon are always there.
  const { label, icon, pregnancyIcon = icon } = kinds[locationType] ?? otherKind;
  // Another choice of a city opens another list, and this one stays true to its header.
  const [area] = useState(searchArea);
  const [round, setRound] = useState(0);
  // The updater counts from the latest value, so even a callback kept from an earlier render still
  // changes the key.
  const [keyword, type] = useSearchText(route.params.keyword ?? '', () => setRound((last) => last + 1));

  const country = countryInfo(area.iso2);
  const hasCity = area.cityId !== undefined;
  // Navigation is a side effect and has to wait until after the render. `replace` takes this
  // screen off the stack; with `navigate`, going back would lead to an empty screen.
  useEffect(() => {
    if (!hasCity) navigation.replace('QVDaleelCountry', { locationType });
  }, [hasCity, navigation, locationType]);
  // Has to stay below the hooks, since React needs the same hooks in the same order at each
  // render.
  if (!hasCity) return null;

  // The place given to the cells leaves out what is missing: 'Amman' and 'Jordan' give 'Amman -
  // Jordan', and without a known country only 'Amman' is left.
  return (
    <View style={styles.screen}>
      <DirectoryHeader
        title={keyword || t(label)}
        onBack={() => navigation.goBack()}
        iso2={area.iso2}
        onCountry={() => navigation.navigate('QVDaleelCountry', { locationType })}
      />
      <QVSearchBar3
        daleel
        styleButton={styles.search}
        placeholder={`${t('daleelSearchIn')} ${t(label)} ...`}
        defaultValue={route.params.keyword}
        onChangeText={type}
      />
      <View style={styles.panel}>
        <LocationList
          key={round}
          pageSize={PAGE_SIZE}
          query={{
            keyword,
            filter: { location_type_id: locationType, country_id: area.countryId, city_id: area.cityId },
          }}
          renderItem={({ item, index }) => (
            <QVNewLocationCell
              item={item}
              index={index}
              location={[area.city, country && countryName(country)].filter(Boolean).join(' - ')}
              placeholderImage={pregnancyValue(pregnancyIcon, icon)}
            />
          )}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  search: { margin: 16 },
  panel: {
    flex: 1,
    overflow: 'hidden',
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: 'white',
  },
});
