/*
 * Lists doctors for a filter, a keyword and a country, and starts the list afresh when one of them
 * changes. Changes arrive from the search box, the tags, the filter screen, the city screen and
 * the chosen child's specialty; most of them go through apply, which merges the fields and begins
 * a new round. The round is the list's key, so a new one discards the old pages along with the old
 * query. The country is held apart from the filter and is reread from the directory's stored place
 * only when a choice is confirmed.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { Navigation, ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { DirectoryHeader } from '#/directory/DirectoryHeader';
import { LocationList } from '#/directory/search/LocationList';
import { useSearchText } from '#/directory/search/useSearchText';
import { searchArea } from '#/directory/shared/daleelCountry';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVImage } from '#/ui/icons/QVImage';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { Waiting } from '#/ui/status/Waiting';
import { Text } from '#/ui/text/Text';
import {
  type ChosenSpecialty,
  type DoctorFilter,
  doctorQuery,
  NO_CITY,
  NO_SPECIALTY,
  offersClinicBooking,
  trackFilter,
} from './doctorFilter';
import { FilterTags } from './FilterTags';
import { QVDoctorCardA } from './QVDoctorCardA';
import { specialtyForChild } from './specialties';

const PAGE_SIZE = 10;
/**
 * How long the list stays hidden after a child's specialty has been applied, in milliseconds.
 */
const PRESELECTION_MS = 2000;

type Params = Partial<ChosenSpecialty> & {
  /** Opened from the directory's home, where nothing is booked: the visit type stays out of sight. */
  fromDaleel?: boolean;
  /**
   * Only true has an effect; false or absent leaves the decision to offersClinicBooking.
   */
  filterByClinic?: boolean;
  /** The city whose doctors were counted there. */
  cityId?: number;
  cityName?: string;
  keyword?: string;
};

/** The doctors of the directory's country, by name, specialty and city. */
export function QVDaleelSearchNew({ navigation, route }: ScreenProps<Params>) {
  // A changed specialtyId changes the key, so React mounts a new DoctorSearch and its state starts
  // from the new params.
  const params = route.params ?? {};
  // A notification may name another specialty while the screen is open.
  return <DoctorSearch key={params.specialtyId} navigation={navigation} params={params} />;
}

/**
 * The filter and the keyword take params as starting values only. If other params change under the
 * same specialtyId, the filter on screen stays as it was.
 */
function DoctorSearch({ navigation, params }: { navigation: Navigation; params: Params }) {
  // Held here, since a city that is picked in the filter and never saved changes the directory's country too.
  const [area, setArea] = useState(searchArea);
  // An empty string stands for no specialty or no city; the child's preselection and the tags both
  // rely on that.
  const [filter, setFilter] = useState<DoctorFilter>({
    filterByClinic: Boolean(params.filterByClinic) || offersClinicBooking(),
    specialtyId: params.specialtyId ?? '',
    specialtyName: params.specialtyName ?? '',
    cityId: params.cityId ?? '',
    cityName: params.cityName ?? '',
  });
  // Tells a visit type that was saved in the filter from the default one, which gets no tag. The
  // query is told as well.
  const [isVisitTypeChosen, setVisitTypeChosen] = useState(false);
  // Used as the key of LocationList, so raising it mounts a new list that begins at its first
  // page.
  const [round, setRound] = useState(0);
  const reload = () => setRound((last) => last + 1);
  const [keyword, type] = useSearchText(params.keyword ?? '', reload);

  // React batches both updates into one render, so the new list never starts with the old filter.
  const apply = (change: Partial<DoctorFilter>) => {
    setFilter((last) => ({ ...last, ...change }));
    reload();
  };

  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const [lastMemberId, setLastMemberId] = useState(memberId);
  // Compared during render, so a change of member is caught before the list is drawn. Storing the
  // new id first ends the comparison on the next pass. Going from member 5 to 7, or to none,
  // reloads; a first login, from none to 5, does not.
  if (lastMemberId !== memberId) {
    setLastMemberId(memberId);
    if (lastMemberId) reload();
  }

  // void keeps the call's result from being returned to React, which would take it for a cleanup
  // function.
  useEffect(
    () => void trackEvent('Doctors List Presented', { Platform: device.os, Country: Constants.COUNTRY_CODE }),
    [],
  );

  const isPreselecting = useChildSpecialty(filter.specialtyId === '', apply);

  const openFilter = () =>
    navigation.push('QVDaleelFilter', {
      ...filter,
      hideTypeFilter: params.fromDaleel,
      // Runs only on save. Until then a city picked in the filter has changed the stored place but
      // not this search.
      update(result) {
        trackFilter(result);
        setArea(searchArea());
        setVisitTypeChosen(true);
        apply(result);
      },
    });

  const changeCity = () =>
    navigation.navigate('QVDaleelCountry', {
      onDone(city) {
        // The city screen stores its choice before it calls onDone, so searchArea already gives
        // the new country here.
        setArea(searchArea());
        apply(city);
      },
    });

  const visitType = t(filter.filterByClinic ? 'clinic_booking' : 'video_call_booking');
  // Unset filters are listed with an empty text, which FilterTags leaves out.
  const tags = [
    {
      text: isVisitTypeChosen && !params.fromDaleel ? visitType : '',
      remove() {
        setVisitTypeChosen(false);
        apply({ filterByClinic: true });
      },
    },
    { text: filter.specialtyName, remove: () => apply(NO_SPECIALTY) },
    { text: filter.cityName, remove: () => apply(NO_CITY) },
  ];

  // While a preselection is waiting, the list is not mounted at all, so it sends no request of its
  // own.
  return (
    <View style={styles.screen}>
      <DirectoryHeader
        title={t(params.fromDaleel && !keyword ? 'doctors_label' : 'daleelSpecialty_title')}
        onBack={() => navigation.goBack()}
        iso2={area.iso2}
        onCountry={changeCity}
      />
      <QVSearchBar3
        daleel
        styleButton={styles.search}
        testID="doctorNameSearchBar"
        placeholder={t('search_options')}
        onChangeText={type}
      />
      <View style={styles.listHeader}>
        <Text testID="dr_specialty" numberOfLines={2} style={styles.specialty}>
          {filter.specialtyName || t('daleel_reskin_all_specialities')}
        </Text>
        <Pressable onPress={openFilter} style={styles.filter}>
          <QVImage
            source="ic_filter_reskin"
            tintColor={themeValue('$primaryColor2')}
            style={styles.filterIcon}
          />
          <Text style={styles.filterText}>{t('filter')}</Text>
        </Pressable>
      </View>
      <FilterTags tags={tags} />
      {isPreselecting ? (
        <Waiting style={styles.waiting} />
      ) : (
        <LocationList
          key={round}
          pageSize={PAGE_SIZE}
          query={doctorQuery(filter, { keyword, countryId: area.countryId, isVisitTypeChosen })}
          renderItem={({ item }) => <QVDoctorCardA item={item} />}
        />
      )}
    </View>
  );
}

/** Narrows a search without a specialty to the chosen child's doctors. True while the list waits for that. */
function useChildSpecialty(isOpenToAny: boolean, apply: (specialty: ChosenSpecialty) => void): boolean {
  const [isWaiting, setWaiting] = useState(false);

  // An effect event reads the latest isOpenToAny although the effect ran once on mount. A
  // specialty that was chosen while the lookup was under way is therefore kept, and the child's is
  // ignored.
  const preselect = useEffectEvent((specialty?: ChosenSpecialty) => {
    if (!specialty || !isOpenToAny) return;
    // With specialty 20, for example, the filter takes 20 and the list gives way to the waiting
    // sign; when the time is up, the list mounts and queries with 20.
    apply(specialty);
    setWaiting(true);
  });
  useEffect(() => {
    specialtyForChild().then((specialty) => preselect(specialty));
  }, []);
  useAfter(PRESELECTION_MS, () => setWaiting(false), isWaiting);
  return isWaiting;
}

/**
 * The specialty keeps at least 165 points, so on a narrow screen the filter button wraps to a
 * second line and does not squeeze it.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  search: { marginHorizontal: 16, marginTop: 16 },
  listHeader: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  specialty: { flex: 1, minWidth: 165, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  filter: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  filterIcon: { width: 20, height: 20 },
  filterText: { color: '$primaryColor2', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  waiting: { paddingTop: 48 },
});
