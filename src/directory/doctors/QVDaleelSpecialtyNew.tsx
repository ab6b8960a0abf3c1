/*
 * Lists the specialties that doctors can be searched by and hands on the one that is pressed. The
 * rows come from one reply, which `inOrder` sorts and the typed text narrows on the device, so
 * typing changes only local state and sends no new request. A press runs `choose`, which calls the
 * opener back or opens the doctor search, depending on whether the route brought an `onDone`. The
 * same condition decides whether the country button in the header gets a press handler.
 */
import { useLayoutEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import type { Specialty } from '#/core/records/directory';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { ChoiceRow } from './ChoiceRow';
import { CountryButton } from './CountryButton';
import type { ChosenSpecialty } from './doctorFilter';
import { inOrder, readSpecialties } from './specialties';

/** With `onDone` the choice goes back to the opener. Otherwise it opens the doctor search. */
type Params = { onDone?: (specialty: ChosenSpecialty) => void };

export function QVDaleelSpecialtyNew({ navigation, route }: ScreenProps<Params>) {
  const { onDone } = route.params ?? {};
  const insets = useSafeAreaInsets();
  const iso2 = useAppSelector((state) => state.general.daleelCountry?.iso2);
  const specialties = useReply(readSpecialties);
  const [search, setSearch] = useState('');

  // Runs before the screen is painted, so the header does not first appear without its button.
  // `headerRight` keeps the `iso2` and `changeCity` it was made with, so it has to be set again
  // when one of them changes.
  useLayoutEffect(() => {
    // While an opener waits for a specialty, the button gets no handler, and the way to the choice
    // of a country is closed.
    const changeCity = onDone ? undefined : () => navigation.navigate('QVDaleelCountry');
    navigation.setOptions({ headerRight: () => <CountryButton code={iso2} onPress={changeCity} /> });
  }, [navigation, iso2, onDone]);

  // The record's `specialty_id` and `name` are renamed here to the fields of `ChosenSpecialty`,
  // which both the opener and the doctor search receive.
  const choose = ({ specialty_id: specialtyId, name: specialtyName }: Specialty) => {
    if (!onDone) return navigation.navigate('QVDaleelSearchNew', { specialtyId, specialtyName });
    onDone({ specialtyId, specialtyName });
    navigation.goBack();
  };

  const nothing = <QVNoResult title={t('noResultTitle')} />;
  const rowsOf = (all: Specialty[]) => {
    // `inOrder` sorts a copy, so sorting again at each keystroke leaves the loaded reply as it
    // was.
    const found = inOrder(all).filter(({ name }) => matchesTyped(name, search));
    if (found.length === 0) return nothing;
    return found.map((specialty) => (
      <ChoiceRow
        key={specialty.specialty_id}
        testID={`specialty_btn_${specialty.specialty_id}`}
        labelTestID={`specialty_${specialty.specialty_id}`}
        icon="ic_specialty_default"
        label={specialty.name}
        onPress={() => choose(specialty)}
      />
    ));
  };

  // With `handled`, a tap on a row while the keyboard is open chooses it at once. By default the
  // first tap would only close the keyboard.
  return (
    <ScrollView
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 16 }]}
    >
      <Text accessibilityRole="header" style={styles.heading}>
        {t('choose_specialty')}
      </Text>
      <QVSearchBar3 daleel placeholder={t('daleelFilter_Specialty')} onChangeText={setSearch} />
      <View style={styles.list}>
        <ReplyView reply={specialties} empty={nothing}>
          {rowsOf}
        </ReplyView>
      </View>
      <Pressable onPress={() => showConsultationMediums()} style={styles.banner}>
        <Text style={styles.bannerText}>
          {t('daleel_specialty_tail')} <Text style={styles.call}>{t('call_us_now')}</Text>
        </Text>
      </Pressable>
    </ScrollView>
  );
}

const styles = createStyles({
  content: { flexGrow: 1, gap: 12, padding: 16 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  // Pushes the banner of a short list to the bottom of the screen.
  list: { flexGrow: 1 },
  banner: {
    minHeight: 52,
    justifyContent: 'center',
    padding: 12,
    borderWidth: 1,
    borderColor: '$borderColor',
    borderRadius: 12,
  },
  bannerText: { fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
  call: { color: '$primaryColor2', fontFamily: '$fontBoldNew' },
});
