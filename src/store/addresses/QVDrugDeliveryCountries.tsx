import { useLayoutEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { localName } from '#/core/text/localName';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import type { Place } from '#/store/shared/geocoding';
import { Pressable } from '#/ui/buttons/Pressable';
import { closeScreen } from '#/ui/frame/closeScreen';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { Text } from '#/ui/text/Text';

const ROWS_AT_ONCE = 150;

type Params = { title?: string; list?: Place[]; onComplete: (item: Place) => void };

const labelOf = ({ name, name_en }: Place) => localName({ name_ar: name, name_en });

/** Chooses a city or an area. What has only an Arabic name begins at the right in both languages. */
export function QVDrugDeliveryCountries({ navigation, route }: ScreenProps<Params>) {
  const { title = t('SelectYourLocation'), list = [], onComplete } = route.params;
  const [search, setSearch] = useState('');
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const choose = (item: Place) => {
    onComplete(item);
    closeScreen({ navigation, route });
  };

  return (
    <View style={styles.screen}>
      <QVSearchBar3
        testID="place_filter"
        placeholder={t('enter_location_search')}
        onChangeText={setSearch}
        styleButton={styles.search}
      />
      <FlatList
        data={list.filter(({ name, name_en }) => matchesTyped(`${name} ${name_en ?? ''}`, search))}
        keyExtractor={({ id }) => String(id)}
        initialNumToRender={ROWS_AT_ONCE}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={search ? <Text style={styles.none}>{t('noResultTitle')}</Text> : null}
        renderItem={({ item }) => {
          const isForeign = !isRTL() && !item.name_en;
          return (
            <Pressable
              accessibilityLabel={labelOf(item)}
              onPress={() => choose(item)}
              style={({ pressed }) => [styles.row, isForeign && styles.fromRight, pressed && styles.pressed]}
            >
              <View style={styles.mark} />
              <Text style={[styles.name, isForeign && styles.foreign]}>{labelOf(item)}</Text>
            </Pressable>
          );
        }}
      />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  search: { padding: 16 },
  row: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  fromRight: { flexDirection: 'row-reverse' },
  pressed: { backgroundColor: '$gray8' },
  mark: { width: 20, height: 20, borderWidth: 1.5, borderColor: '$gray5', borderRadius: 10 },
  name: { flex: 1, fontSize: '$14n', lineHeight: 26 },
  foreign: { textAlign: 'right' },
  none: { padding: 24, color: '$gray3', fontSize: '$14n', textAlign: 'center' },
});
