/*
 * Lists countries with their dialling codes in the order they are given and hands the pressed one
 * to the callBack of the route.
 */
import { FlatList, View } from 'react-native';

import { type Country, countryList } from '#/core/countries/countries';
import type { ScreenProps } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import { CountryRow } from './CountryRow';

type Params = {
  supportedCountries?: readonly Country[];
  callBack?: (choice: { iso2: string; countryCode: string | null; expandMode: false }) => void;
};

/** The plain list of dialling codes. */
export function QVCountriesList({ navigation, route }: ScreenProps<Params>) {
  // The full table stands in only when no list is given; an empty list stays empty.
  const { supportedCountries = countryList, callBack } = route.params;

  // Without a callBack a press does nothing and the screen stays open. Otherwise the screen goes
  // back first and reports afterwards, the reverse of QVSelectCountry, so a callBack that
  // navigates acts after the way back.
  const choose = ({ iso2, country_code }: Country) => {
    if (!callBack) return;
    navigation.goBack();
    callBack({ iso2, countryCode: country_code, expandMode: false });
  };

  return (
    <FlatList
      data={supportedCountries}
      keyExtractor={(country) => String(country.country_id)}
      renderItem={({ item }) => <CountryRow country={item} showCode onPress={() => choose(item)} />}
      ItemSeparatorComponent={Line}
      style={styles.list}
    />
  );
}

function Line() {
  return <View style={styles.line} />;
}

const styles = createStyles({
  list: { flex: 1, backgroundColor: 'white' },
  line: { height: 1, backgroundColor: '$gray6' },
});
