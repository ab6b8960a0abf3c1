import { useState } from 'react';
import { FlatList, Pressable, View } from 'react-native';

import { getAyMakanCities } from '#/core/endpoints';
import type { CourierCity } from '#/core/records/payments';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/Text';
import { useReply } from '#/ui/useReply';

export function CourierCities({ onChoose }: { onChoose: (city: CourierCity) => void }) {
  const cities = useReply(() => getAyMakanCities({}));
  const [search, setSearch] = useState('');
  const isFound = ({ city_ar, city_en }: CourierCity) =>
    `${city_ar} ${city_en} `.toUpperCase().includes(search.toUpperCase());

  return (
    <View style={styles.screen}>
      <QVSearchBar3
        placeholder={t('FindTheCity')}
        onChangeText={setSearch}
        fixStyle
        styleButton={styles.search}
      />
      <ReplyView reply={cities}>
        {(all) => (
          <FlatList
            data={all.filter(isFound)}
            keyExtractor={({ city_en }) => city_en}
            keyboardShouldPersistTaps="handled"
            ListEmptyComponent={<EmptySection icon="ic_location_point" title={t('noResult')} />}
            renderItem={({ item }) => (
              <Pressable accessibilityRole="button" onPress={() => onChoose(item)} style={styles.row}>
                <CountryFlag code="SA" />
                <Text accessible={false} style={styles.name}>
                  {isRTL() ? item.city_ar : item.city_en}
                </Text>
              </Pressable>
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
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderBottomColor: '$gray6',
  },
  name: { flex: 1, fontSize: '$14n' },
});
