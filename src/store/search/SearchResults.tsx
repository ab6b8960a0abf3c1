import { useState } from 'react';
import { View } from 'react-native';

import { getProducts } from '#/core/endpoints';
import type { EcommerceProduct } from '#/core/records/store';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVGridProducts } from '#/store/products/cells';
import { NothingHere } from '#/store/products/NothingHere';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { AnnouncedText } from '#/ui/text/announcements';
import { type Choice, PAGE_SIZE, searchQuery } from './searchChoice';

type Props = { keyword: string; choice: Choice; showsCount: boolean };

/** The products of one search. Another search gets a list of its own, in which no late answer can land. */
export function SearchResults({ keyword, choice, showsCount }: Props) {
  const [count, setCount] = useState(0);
  const found = `${t('wasSearched')} ${counted('productsCounted', count)}`;
  return (
    <>
      {showsCount && count > 0 && <AnnouncedText style={styles.count}>{found}</AnnouncedText>}
      <QVPaginatedList<EcommerceProduct, Awaited<ReturnType<typeof getProducts>>>
        server="magento"
        idField="sku"
        numColumns={2}
        requestCapacity={PAGE_SIZE}
        fetchData={(offset) => getProducts(searchQuery(keyword, choice, offset))}
        fetchDataHandler={({ items = [], total_count }, earlier) => {
          setCount(total_count ?? earlier.length + items.length);
          return items;
        }}
        renderItem={({ item }) => (
          <View style={styles.cell}>
            <QVGridProducts item={item} source="filter" />
          </View>
        )}
        emptyView={
          <NothingHere
            picture="no-results-artwork"
            title={t('noProductMatchTitle')}
            text={t('noProductMatchDesc')}
          />
        }
        contentContainerStyle={styles.grid}
      />
    </>
  );
}

const styles = createStyles({
  count: { marginTop: 8, marginHorizontal: 16, color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  grid: { paddingHorizontal: 8, paddingTop: 4, paddingBottom: 32 },
  cell: { alignItems: 'center', paddingVertical: 8 },
});
