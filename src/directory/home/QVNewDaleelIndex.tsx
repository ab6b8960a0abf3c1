/*
 * Shows a card for each kind of place, with the number of such places in the chosen area, and
 * opens the list behind it. One request brings the counts of all kinds, which are turned into a
 * lookup by name and then worded for each card. The area comes from the store, or from
 * `searchArea` while the store has none, and the request is keyed by its country and city, so
 * another choice brings new counts.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import { getLocationFacets } from '#/core/endpoints';
import { type FacetBucket, LocationType } from '#/core/records/directory';
import type { ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { counted, type Noun } from '#/core/text/counted';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { DirectoryHeader } from '#/directory/DirectoryHeader';
import { searchArea } from '#/directory/shared/daleelCountry';
import { useReply } from '#/ui/hooks/useReply';
import type { IconName } from '#/ui/icons/registry';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { QVSmallDaleelCard } from './QVSmallDaleelCard';

type Card = {
  locationType: string;
  /** The kind's name among the server's counts. */
  bucket: string;
  title: TextKey;
  /** After a number: for one, and for several. */
  counted: Noun;
  icon: IconName;
  /**
   * Left out where both editions show the same picture; the card then falls back to `icon`.
   */
  pregnancyIcon?: IconName;
};

const cards: Card[] = [
  {
    locationType: LocationType.doctor,
    bucket: 'Doctors',
    title: 'doctors_label',
    counted: 'doctorsCounted',
    icon: 'ic_daleel_doctor',
  },
  {
    locationType: LocationType.pharmacy,
    bucket: 'Pharmacies',
    title: 'pharmacies',
    counted: 'pharmaciesCounted',
    icon: 'ic_daleel_pharmacy',
    pregnancyIcon: 'ic_pharmaaa_new',
  },
  {
    locationType: LocationType.lab,
    bucket: 'Laboratories',
    title: 'labs',
    counted: 'laboratoriesCounted',
    icon: 'ic_daleel_lab',
    pregnancyIcon: 'lab_new_ic',
  },
  {
    locationType: LocationType.hospital,
    bucket: 'Hospitals',
    title: 'hospitals',
    counted: 'hospitalsCounted',
    icon: 'ic_daleel_hospital',
  },
];

/**
 * A bucket with the key 'Doctors' and a `doc_count` of 12 becomes `{ Doctors: 12 }`. Without
 * buckets the result is an empty object, so a lookup gives undefined and does not fail.
 */
const ArrayOFObjectToObject = (buckets?: FacetBucket[]): Record<string, number | undefined> =>
  Object.fromEntries((buckets ?? []).map(({ key, doc_count }) => [key, doc_count]));

/** The kinds of places in the chosen city, and how many there are of each. */
export function QVNewDaleelIndex({ navigation }: ScreenProps) {
  // The function itself is passed, not its result, so React calls it only for the first render.
  const [first] = useState(searchArea);
  // The lists that open from here can change it, for the whole directory.
  const area = useAppSelector((state) => state.general.daleelCountry) ?? first;
  // Only the counts are used, so a page of one record is enough. The space in the key keeps areas
  // apart: country 1 with city 23 gives '1 23', country 12 with city 3 gives '12 3'.
  const facets = useReply(
    () =>
      getLocationFacets({
        page: 1,
        'per-page': 1,
        filter: { country_id: area.countryId ?? '', city_id: area.cityId ?? '' },
        facet: true,
      }),
    `${area.countryId} ${area.cityId}`,
    { onFailure: (response) => showAllResponseMessage(response) },
  );
  const counts = ArrayOFObjectToObject(facets.data?.locationTypes?.buckets);

  const countOf = ({ bucket, counted: noun }: Card) => {
    // No data yet is not the same as no places: the first leaves the line blank, the second, a
    // kind missing from the buckets, shows '0'.
    if (!facets.data) return '';
    const count = counts[bucket];
    return count === undefined ? '0' : counted(noun, count);
  };

  // The doctor search is given the city by its route, while `QVDaleelSearch` reads the area itself
  // and needs only the kind.
  const open = ({ locationType }: Card) =>
    locationType === LocationType.doctor
      ? navigation.push('QVDaleelSearchNew', { fromDaleel: true, cityId: area.cityId, cityName: area.city })
      : navigation.push('QVDaleelSearch', { locationType });

  return (
    <View style={styles.screen}>
      <DirectoryHeader
        title={t('daleel_section')}
        onBack={() => navigation.popToTop()}
        iso2={area.iso2}
        onCountry={() => navigation.navigate('QVDaleelCountry')}
      />
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={styles.intro}>{t('medicalAddressSubtitle')}</Text>
        <View style={styles.cards}>
          {cards.map((card) => (
            <QVSmallDaleelCard
              key={card.bucket}
              image={pregnancyValue(card.pregnancyIcon ?? card.icon, card.icon)}
              title={t(card.title)}
              subTitle={countOf(card)}
              onPress={() => open(card)}
            />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  content: { gap: 16, padding: 18 },
  intro: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
});
