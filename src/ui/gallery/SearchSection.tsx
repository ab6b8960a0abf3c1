import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVSearchBar2 } from '#/ui/search/QVSearchBar2';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVSearchHeader } from '#/ui/search/QVSearchHeader';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '../text/Text';
import { Specimen } from './Specimen';

export function SearchSection() {
  const [searched, setSearched] = useState('');
  return (
    <View>
      <Specimen name="QVSearchHeader">
        <QVSearchHeader title={t('searchInQelvora')} debounce showClear onSearch={setSearched} />
        <Text testID="searched">{searched}</Text>
      </Specimen>
      <Specimen name="QVSearchBar3">
        <View style={styles.screen}>
          <QVSearchBar3 />
        </View>
        <QVSearchBar3 daleel />
      </Specimen>
      <Specimen name="QVSearchBar2">
        <View style={styles.bar}>
          <QVSearchBar2
            placeholder={t('enterYourCountryName')}
            value=""
            onChangeText={setSearched}
            onBackClick={() => {}}
            onCloseClick={() => {}}
          />
        </View>
      </Specimen>
      <Specimen name="QVNoResult">
        <QVNoResult title={t('noResultTitle')} />
        <QVNoResult
          smallStyle
          title={t('noResultTitle')}
          subTitle={t('floatSearchPlaceHolder')}
          action1Label={t('search')}
          onPressAction1={() => {}}
        />
      </Specimen>
    </View>
  );
}

const styles = createStyles({ screen: { height: 100 }, bar: { height: 60 } });
