import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { getAyMakanCities } from '#/core/endpoints';
import type { CourierCity } from '#/core/records/payments';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { useReply } from '#/ui/hooks/useReply';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { CityRow } from './DirectoryCityList';

export function CourierCities({ onChoose }: { onChoose: (city: CourierCity) => void }) {
  const cities = useReply(() => getAyMakanCities({}));
  const [search, setSearch] = useState('');
  const isFound = ({ city_ar, city_en }: CourierCity) => matchesTyped(`${city_ar} ${city_en}`, search);

  return (
    <View style={styles.screen}>
      <QVSearchBar3 placeholder={t('FindTheCity')} onChangeText={setSearch} styleButton={styles.search} />
      <ReplyView reply={cities}>
        {(all) => (
          <FlatList
            data={all.filter(isFound)}
            keyExtractor={({ city_en }) => city_en}
            keyboardShouldPersistTaps="handled"
            ListEmptyComponent={<EmptySection icon="ic_location_point" title={t('noResult')} />}
            renderItem={({ item }) => (
              <CityRow
                iso2="SA"
                name={isRTL() ? item.city_ar : item.city_en}
                onPress={() => onChoose(item)}
              />
            )}
          />
        )}
      </ReplyView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  search: { margin: 16 },
});
