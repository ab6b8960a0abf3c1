import { type ReactElement, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVSearchHeader } from '#/ui/search/QVSearchHeader';
import { QVNoResult } from '#/ui/status/QVNoResult';

const ROWS_A_PAGE = 20;
const ROW_BEFORE_AD = 3;

type Props<Row> = {
  title: string;
  placeholder: string;
  /** There is no keyword until the first search. */
  readPage: (page: number, keyword?: string) => Promise<ApiResponse<Row[]>>;
  idField: keyof Row & string;
  renderRow: (row: Row, index: number) => ReactNode;
  /** Stands above the rows while nothing is searched for. */
  header?: ReactElement;
};

/** A catalogue of the server under a search field, with one ad among its rows. */
export function SearchedList<Row>({ title, placeholder, readPage, idField, renderRow, header }: Props<Row>) {
  const [keyword, setKeyword] = useState<string>();
  const [hasAdFailed, setHasAdFailed] = useState(false);
  const paddingBottom = useSafeAreaInsets().bottom + 16;

  const ad = !hasAdFailed && (
    <QVQelvoraMPU
      zone_name="calculators_list_banner"
      loggedUser={null}
      onFailureFN={() => setHasAdFailed(true)}
    />
  );
  return (
    <View style={styles.screen}>
      <QVSearchHeader
        debounce
        showClear
        title={title}
        placeHolder={placeholder}
        onSearch={setKeyword}
        onSubmit={setKeyword}
      />
      <QVPaginatedList<Row>
        // Each search has a list of its own, which a late answer to the one before can't reach.
        key={keyword}
        hasTallHeader
        requestCapacity={ROWS_A_PAGE}
        idField={idField}
        fetchData={(offset) => readPage(Math.ceil(offset / ROWS_A_PAGE) + 1, keyword)}
        renderItem={({ item, index }) => (
          <>
            {renderRow(item, index)}
            {index === ROW_BEFORE_AD && ad}
          </>
        )}
        extraData={hasAdFailed}
        ListHeaderComponent={keyword ? null : header}
        emptyView={<QVNoResult title={t('noResultTitle')} />}
        contentContainerStyle={[styles.rows, { paddingBottom }]}
      />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, gap: 8, backgroundColor: 'white' },
  rows: { paddingHorizontal: 16 },
});
