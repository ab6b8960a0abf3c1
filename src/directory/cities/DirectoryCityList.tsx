/*
 * Shows a searchable list of cities and hands the tapped one to its caller. Typing and locating
 * write to the same search state, so whichever acts last decides the rows; while that state is
 * undefined, a filter for the country of the app stands in for it. The rows are worked out from
 * the full city list on each render and are not stored. When nothing matches, a notice takes the
 * place of the rows and offers the same locating action as the button above the list, with the
 * same busy state.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, FlatList, View } from 'react-native';
import { countryCode, countryInfo } from '#/core/countries/countries';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { findMyPlace } from '#/directory/shared/findMyPlace';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { type CitySearch, citiesFound, type DirectoryCity, directoryCities } from './directoryCities';
import { QVSearchBar4 } from './QVSearchBar4';

/** The cities of the app's country, until a name is typed or the phone's position is asked for. */
export function DirectoryCityList({ onChoose }: { onChoose: (city: DirectoryCity) => void }) {
  // Passing the function itself lets React build and sort the list once, on mount, and not at each
  // render. The order stays that of the language in use at that moment.
  const [cities] = useState(directoryCities);
  // The constant gives the first render a country at once; the effect below replaces it when the
  // asynchronous code arrives.
  const [ownCountry, setOwnCountry] = useState(() => countryInfo(Constants.COUNTRY_CODE));
  const [search, setSearch] = useState<CitySearch>();
  // The lookup gets the setter itself, so a place that it reports replaces whatever was typed
  // before.
  const [locate, isLocating] = useAction(() => findMyPlace(setSearch));

  useEffect(() => {
    // A late code cannot disturb a search that has begun, because the country is only read while
    // search is undefined.
    countryCode().then((code) => setOwnCountry(countryInfo(code)));
  }, []);

  // For Jordan, with id 14, this is { countryId: 14 }; as no cityId is given, citiesFound keeps
  // all cities of that country. A code without a known country falls back to a text search.
  const atFirst = ownCountry ? { countryId: ownCountry.country_id } : { text: '' };
  const tint = themeValue('$primaryColor2');

  return (
    <View style={styles.screen}>
      <QVSearchBar4
        placeholder={t('enter_location_search')}
        onChangeText={(text) => setSearch(text ? { text } : undefined)}
      />
      <Pressable aria-busy={isLocating} onPress={() => locate()} style={styles.row}>
        {isLocating ? (
          <ActivityIndicator color={tint} style={styles.icon} />
        ) : (
          <QVImage source="ic_current_location" tintColor={tint} style={styles.icon} />
        )}
        <Text style={[styles.name, styles.action]}>{t('useMyCurrentLocation')}</Text>
      </Pressable>
      <FlatList
        data={citiesFound(cities, search ?? atFirst)}
        keyExtractor={({ country_id, id }) => `${country_id} ${id}`}
        initialNumToRender={20}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        ListEmptyComponent={<NotSupported onLocate={() => locate()} isLocating={isLocating} />}
        renderItem={({ item, index }) => (
          <CityRow
            testID={`search_item_${index}`}
            iso2={item.iso2}
            name={
              isRTL()
                ? `${item.arabicName}، ${item.country_arabic}`
                : `${item.englishName}، ${item.country_english}`
            }
            nameID={`search_item_${item.name_ar_normalized}`}
            onPress={() => onChoose(item)}
          />
        )}
      />
    </View>
  );
}

/**
 * testID marks the whole pressable row and nameID the text within it. The list numbers testID by
 * position but takes nameID from the country's name, so rows of one country share it.
 */
type RowProps = { iso2: string; name: string; onPress: () => void; testID?: string; nameID?: string };

export function CityRow({ iso2, name, onPress, testID, nameID }: RowProps) {
  return (
    <Pressable testID={testID} onPress={onPress} style={styles.row}>
      <CountryFlag code={iso2} />
      <Text testID={nameID} style={styles.name}>
        {name}
      </Text>
    </Pressable>
  );
}

/** Arabic in both languages. */
function NotSupported({ onLocate, isLocating }: { onLocate: () => void; isLocating: boolean }) {
  return (
    <View style={styles.notSupported}>
      <QVImage source="noLocation" style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        الموقع غير مدعوم
      </Text>
      <Text style={styles.explanation}>
        إما أننا لا ندعم موقعك أو لا يمكننا العثور عليه. لتسهيل الأمر ، يمكنك البحث عن العناوين استنادًا إلى
        موقعك الحالي.
      </Text>
      <QVButton label="استخدم موقعي الحالي" forceRTL removeShadow loading={isLocating} onPress={onLocate} />
    </View>
  );
}

/**
 * The row style serves the location button as well as CityRow, so a change of height or border
 * shows in both.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderBottomColor: '$gray6',
  },
  icon: { width: 24, height: 24 },
  name: { flex: 1, fontSize: '$14n' },
  action: { color: '$primaryColor2', fontFamily: '$fontBoldNew' },
  notSupported: { gap: 12, padding: 24 },
  picture: { width: 130, height: 130, alignSelf: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', textAlign: 'center' },
  explanation: {
    color: '$gray2',
    fontSize: '$12n',
    lineHeight: 26,
    textAlign: 'center',
    writingDirection: 'rtl',
  },
});
