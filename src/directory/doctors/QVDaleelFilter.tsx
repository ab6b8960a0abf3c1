/*
 * Edits a private copy of the doctor filter and hands it to the opener only when it is saved. The
 * specialty and city screens report back through the same merging function, which changes the copy
 * alone. Choosing a city has one effect beyond this screen: the city screen also stores the choice
 * as the directory's place, and the flag in the bar follows that stored place.
 */
import { useLayoutEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { Text } from '#/ui/text/Text';
import { ChoiceRow } from './ChoiceRow';
import { CountryButton } from './CountryButton';
import { type DoctorFilter, NO_CITY, NO_SPECIALTY, offersClinicBooking } from './doctorFilter';

/**
 * The filter fields are starting values, and those left out get defaults. Only update must be
 * given.
 */
type Params = Partial<DoctorFilter> & {
  hideTypeFilter?: boolean;
  /**
   * Called with the whole filter, not just with the fields that changed.
   */
  update: (result: DoctorFilter) => void;
};

/** Chooses the visit type, the specialty and the city of the doctor search, which hears of them once they are saved. */
export function QVDaleelFilter({ navigation, route: { params } }: ScreenProps<Params>) {
  // Taking these two out matters: the rest becomes the filter state, and the opener would
  // otherwise get them back within the result.
  const { hideTypeFilter, update, ...start } = params;
  const insets = useSafeAreaInsets();
  const iso2 = useAppSelector((state) => state.general.daleelCountry?.iso2);
  // The order counts: start comes last, so that the opener's values replace the defaults.
  const [filter, setFilter] = useState<DoctorFilter>({
    filterByClinic: false,
    ...NO_SPECIALTY,
    ...NO_CITY,
    ...start,
  });
  // Merges into the latest state, so a specialty that comes back from its screen leaves the city
  // alone, and the reverse. A city arrives as { cityId, cityName }, which fits the filter's own
  // field names.
  const change = (fields: Partial<DoctorFilter>) => setFilter((last) => ({ ...last, ...fields }));
  // When this is false the clinic row is not drawn, and a press on the video row does nothing.
  const hasClinics = offersClinicBooking();

  // Given onDone, the city screen calls it and then goes back, which ends on this screen again.
  const pickCity = () => navigation.navigate('QVDaleelCountry', { onDone: change });

  // Without a dependency list this runs after each render, so the button in the bar keeps the
  // current country and a current pickCity.
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <CountryButton code={iso2} onPress={pickCity} /> });
  });

  // Leaving by any other way drops the edits. Clearing the fields, too, only resets the copy and
  // reaches the opener after a save.
  const save = () => {
    update(filter);
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={styles.content}>
        {!hideTypeFilter && (
          <>
            <Text accessibilityRole="header" style={styles.title}>
              {t('daleelFilter_Type')}
            </Text>
            {hasClinics && (
              <TickRow
                isRound
                label={t('clinic_booking')}
                isTicked={filter.filterByClinic}
                onPress={() => change({ filterByClinic: true })}
              />
            )}
            <TickRow
              isRound
              label={t('video_call_booking')}
              isTicked={!filter.filterByClinic}
              onPress={() => hasClinics && change({ filterByClinic: false })}
            />
          </>
        )}
        <Text accessibilityRole="header" style={styles.title}>
          {t('daleelFilter_Specialty')}
        </Text>
        <ChoiceRow
          isFramed
          icon="ic_specialty_default"
          label={filter.specialtyName || t('select_speciality')}
          onPress={() => navigation.push('QVDaleelSpecialtyNew', { onDone: change })}
        />
        {filter.filterByClinic && (
          <>
            <Text accessibilityRole="header" style={styles.title}>
              {t('daleelFilter_City')}
            </Text>
            <ChoiceRow
              isFramed
              icon="ic_location_reskin"
              label={filter.cityName || t('select_city')}
              onPress={pickCity}
            />
          </>
        )}
      </ScrollView>
      <View style={[styles.bar, { paddingBottom: insets.bottom + 16 }]}>
        <QVButton
          removeShadow
          label={t('daleelFilter_saveFilter')}
          onPress={save}
          containerStyle={styles.save}
          labelStyle={styles.label}
        />
        <QVButton
          removeShadow
          secondary
          label={t('daleelFilter_clearFields')}
          onPress={() => setFilter({ filterByClinic: hasClinics, ...NO_SPECIALTY, ...NO_CITY })}
          containerStyle={styles.clear}
          labelStyle={styles.label}
        />
      </View>
    </View>
  );
}

/**
 * The two buttons share the bar's width three to two, once padding and gap are taken off.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingHorizontal: 16, paddingBottom: 16 },
  title: { marginTop: 16, marginBottom: 10, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  bar: { flexDirection: 'row', gap: 12, padding: 16, borderTopWidth: 1, borderTopColor: '$gray6' },
  save: { flex: 3 },
  clear: { flex: 2 },
  label: { fontSize: '$12n' },
});
