import { useEffect, useState } from 'react';
import { FlatList, Keyboard, View } from 'react-native';

import {
  type Country,
  countryCode,
  countryInfo,
  countryList,
  supportedCountryCodes,
} from '#/core/countries/countries';
import type { ScreenProps } from '#/core/routes';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { isRTL } from '#/platform/language';
import { navigationBack, navigationItem } from '#/ui/buttons/headerButtons';
import { TitleBar } from '#/ui/frame/TitleBar';
import { QVSearchBar2 } from '#/ui/search/QVSearchBar2';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { CountryRow } from './CountryRow';

export type CountryChoice = { iso2: string; countryCode: string | null; item: Country };

type Params = {
  onDone: (choice: CountryChoice) => void;
  /** The countries to choose from: all of them unless given. */
  supportedCountries?: readonly Country[];
  /** Asks for a nationality: no dialling codes, no current location. */
  nationalitySelection?: boolean;
};

const LOCATION_ROW_ID = -1;

/** Asks for a country, for its dialling code or as a nationality. */
export function QVSelectCountry({ navigation, route }: ScreenProps<Params>) {
  const { onDone, supportedCountries, nationalitySelection = false } = route.params;
  const [countries] = useState(() => {
    if (supportedCountries) return sortByName(supportedCountries);
    // Some are known by their names only, and no phone is called there.
    const offered = countryList.filter((country) => nationalitySelection || country.country_code);
    // The table stands in the order of the Arabic names.
    return isRTL() ? offered : sortByName(offered);
  });
  const [location, setLocation] = useState<Country[]>([]);
  /** Null while nobody searches. */
  const [query, setQuery] = useState<string | null>(null);
  const shown = query ? countries.filter((row) => matches(row, query)) : [...location, ...countries];

  useEffect(() => {
    Keyboard.dismiss();
    if (!nationalitySelection) locationRow().then((row) => row && setLocation([row]));
  }, [nationalitySelection]);

  const choose = (item: Country) => {
    onDone({ iso2: item.iso2, countryCode: item.country_code, item });
    navigation.goBack();
  };

  return (
    <View style={styles.screen}>
      {query !== null ? (
        <TitleBar
          title={
            <QVSearchBar2
              placeholder={t('enterYourCountryName')}
              value={query}
              onChangeText={setQuery}
              onBackClick={navigation.goBack}
              onCloseClick={() => setQuery(null)}
            />
          }
        />
      ) : (
        <TitleBar
          title={t('selectCountryCode')}
          start={navigationBack(navigation.goBack)}
          end={navigationItem({ icon: 'search', label: t('search'), callBack: () => setQuery('') })}
        />
      )}
      <FlatList
        data={shown}
        keyExtractor={(country) => String(country.country_id)}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item }) => (
          <CountryRow
            country={item}
            icon={item.country_id === LOCATION_ROW_ID ? 'ic_location_point' : undefined}
            showCode={!nationalitySelection && item.country_id !== LOCATION_ROW_ID}
            onPress={() => choose(item)}
          />
        )}
        ItemSeparatorComponent={Line}
        ListEmptyComponent={<QVNoResult title={t('noResultTitle')} smallStyle />}
      />
    </View>
  );
}

function Line() {
  return <View style={styles.line} />;
}

/** The user's own country as a row of its own, where the service is offered there. */
async function locationRow(): Promise<Country | null> {
  const country = countryInfo(await countryCode());
  if (!country || !(await supportedCountryCodes()).includes(country.iso2)) return null;
  const name = t('useMyCurrentLocation');
  return { ...country, country_id: LOCATION_ROW_ID, country_arabic: name, country_english: name };
}

function sortByName(countries: readonly Country[]): Country[] {
  // With its hamza an alef would come before every other.
  const key = (country: Country) =>
    isRTL() ? country.name_ar_normalized : country.country_english.toLowerCase();
  return [...countries].sort((one, other) => (key(one) < key(other) ? -1 : 1));
}

const shortNames: Record<string, string | undefined> = { AE: 'UAE', GB: 'UK', SA: 'KSA', US: 'USA' };

/** By its name, by the short one that people use, or by its dialling code: "962", "+962", "00962". */
function matches({ iso2, country_code, name_ar_normalized, country_english }: Country, query: string) {
  const code = convertToEnglishNum(query)
    .trim()
    .replace(/^(?:\+|00)/, '');
  if (/^\d+$/.test(code)) return country_code?.startsWith(code) ?? false;
  return matchesTyped(`${name_ar_normalized} ${country_english} ${shortNames[iso2] ?? ''}`, query);
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  line: { height: 1, marginHorizontal: 16, backgroundColor: '$gray6' },
});
