import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';

import { countryList } from '#/core/countries/countries';
import { createStyles } from '#/core/theme/styles';
import { type CountryChoice, QVSelectCountry } from '#/ui/countries/QVSelectCountry';
import { Specimen } from './Specimen';

export function CountriesSection() {
  const [choice, setChoice] = useState<CountryChoice | null>(null);
  const props = {
    navigation: { setOptions() {}, goBack() {} },
    route: { key: '', name: '', params: { onDone: setChoice, supportedCountries: countryList } },
  };
  return (
    <Specimen name={`QVSelectCountry ${choice?.iso2 ?? ''}`}>
      <View style={styles.screen}>
        <QVSelectCountry {...(props as unknown as ComponentProps<typeof QVSelectCountry>)} />
      </View>
    </Specimen>
  );
}

const styles = createStyles({ screen: { height: 600, marginHorizontal: -16 } });
