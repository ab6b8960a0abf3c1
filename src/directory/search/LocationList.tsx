import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getLocationSearch } from '#/core/endpoints';
import type { DirectoryLocation, LocationSearchQuery } from '#/core/records/directory';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';

type Props = {
  query: Pick<LocationSearchQuery, 'keyword' | 'filter' | 'sort'>;
  pageSize: number;
  renderItem: (row: { item: DirectoryLocation; index: number }) => ReactNode;
};

/** The places of one search. Every page is asked with the query that it began with: another search needs another `key`. */
export function LocationList({ query, pageSize, renderItem }: Props) {
  const [{ keyword, ...narrowing }] = useState(query);
  const insets = useSafeAreaInsets();
  return (
    <QVPaginatedList<DirectoryLocation>
      fetchData={(offset) =>
        getLocationSearch({
          keyword,
          // Upwards, since a row that two pages bring is held once.
          page: Math.ceil(offset / pageSize) + 1,
          'per-page': pageSize,
          ...narrowing,
        })
      }
      requestCapacity={pageSize}
      idField="id"
      renderItem={renderItem}
      contentContainerStyle={{ paddingBottom: insets.bottom + 8 }}
      emptyView={
        <View style={styles.empty}>
          <QVNoResult title={t('noResultTitle')} />
        </View>
      }
    />
  );
}

const styles = createStyles({ empty: { paddingTop: 32 } });
