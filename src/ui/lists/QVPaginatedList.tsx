import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';

import type { ApiResponse } from '#/core/service/serviceClient';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { LongListHandle } from '#/platform/lists/longListProps';
import { RefreshControl } from '#/platform/lists/refreshControl';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useKeptFresh } from '#/ui/hooks/useKeptFresh';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { type PageSource, pagedRows } from './pagedRows';
import { type ListOptions, ScrollingRows } from './ScrollingRows';

/** Part of the visible length. */
const END_DISTANCE = 0.3;

export type QVPaginatedListHandle<Row> = {
  /** Loads the next page, or the newest rows. */
  handleFetchData(refresh?: boolean): void;
  /** Starts again from the first page, also while another page is loading. `extra` goes to `fetchData`. */
  reloadData(extra?: unknown): void;
  getRows(): readonly Row[];
  /** Puts a row first. */
  addItem(row: Row): void;
  updateItem(row: Row, index: number): void;
  deleteItem(index: number): void;
  /** The same by the value of the rows' `idField`. */
  updateItemById(id: unknown, change: Partial<Row>): void;
  deleteItemById(id: unknown): void;
} & LongListHandle;

type Props<Row, Reply> = ListOptions<Row> &
  Partial<PageSource<Row, Reply>> & {
    ref?: Ref<QVPaginatedListHandle<Row>>;
    renderItem: (row: { item: Row; index: number }) => ReactNode;
    keyExtractor?: (row: Row, index: number) => string;
    enablePullToRefresh?: boolean;
    /** The rows are `data`, and nothing is fetched. */
    staticMode?: boolean;
    data?: readonly Row[] | null;
    isLoading?: (flag: boolean) => void;
    isRefreshing?: (flag: boolean) => void;
    /** Shown when the server has nothing. */
    emptyView?: ReactNode;
    /** Shown without rows, while loading too. */
    ListEmptyComponent?: ReactNode;
    ListHeaderComponent?: ReactNode;
    ListFooterComponent?: ReactNode;
    /** The header scrolls also while there are no rows. */
    hasTallHeader?: boolean;
    /** Called at the end of the list in place of loading more. */
    onEndReached?: () => void;
    disableLoadMore?: boolean;
    style?: StyleProp<ViewStyle>;
    contentContainerStyle?: StyleProp<ViewStyle>;
  };

/** A list that a server hands out page by page. Row operations change it without a request. */
export function QVPaginatedList<Row, Reply = ApiResponse>({
  ref,
  fetchData,
  fetchDataHandler,
  requestCapacity = 20,
  server,
  idField,
  renderItem,
  keyExtractor,
  enablePullToRefresh = false,
  staticMode = false,
  data,
  isLoading,
  isRefreshing,
  emptyView,
  ListEmptyComponent,
  ListHeaderComponent,
  ListFooterComponent,
  hasTallHeader = false,
  onEndReached,
  disableLoadMore = false,
  style,
  contentContainerStyle,
  ...listOptions
}: Props<Row, Reply>) {
  const list = useRef<LongListHandle>(null);
  const [pager] = useState(() =>
    pagedRows<Row, Reply>({
      rows: staticMode ? (data ?? []) : data?.length ? data : undefined,
      loading: !staticMode,
    }),
  );
  const { rows, loading, refreshing, hasMore, retry, link } = useTinyStore(pager.store);

  const isScrolled = useRef(false);
  const follow = useKeptFresh((isByOthers) => {
    // What is new above would move what the member is reading.
    const isReading = isByOthers && isScrolled.current && !retry;
    if (!staticMode && !isReading) pager.freshen();
  }, Boolean(retry));
  const followed: typeof fetchData = fetchData && ((offset, extra) => follow(() => fetchData(offset, extra)));
  useLayoutEffect(() =>
    pager.follow({ fetchData: followed, fetchDataHandler, requestCapacity, idField, server }),
  );

  useLayoutEffect(() => {
    if (staticMode) pager.setRows(data ?? []);
  }, [pager, staticMode, data]);

  const loadFirst = useEffectEvent(() => {
    if (!staticMode) pager.loadNext();
  });
  useEffect(() => loadFirst(), []);

  const tellScreen = useEffectEvent(() => {
    isLoading?.(loading);
    isRefreshing?.(refreshing);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: told whenever one of them changes
  useEffect(() => tellScreen(), [loading, refreshing]);

  useImperativeHandle(ref, (): QVPaginatedListHandle<Row> => {
    const getRows = () => pager.store.get().rows ?? [];
    return {
      handleFetchData: (refresh) => void (refresh ? pager.refresh() : pager.loadNext()),
      reloadData: (extra) => void pager.reload(extra),
      getRows,
      addItem: pager.addItem,
      updateItem: pager.updateItem,
      deleteItem: pager.deleteItem,
      updateItemById(id, change) {
        const index = pager.positionOf(id);
        const row = getRows()[index];
        if (row !== undefined) pager.updateItem({ ...row, ...change }, index);
      },
      deleteItemById: (id) => pager.deleteItem(pager.positionOf(id)),
      // An empty list has no such place, and a phone's would crash.
      scrollToIndex: (place) => void (place.index in getRows() && list.current?.scrollToIndex(place)),
    };
  });

  const reachEnd = () => {
    if (onEndReached) onEndReached();
    else if (!staticMode && !disableLoadMore && !loading && !retry && hasMore) pager.loadNext();
  };

  const isEmpty = !rows?.length;
  const loadingView = (
    <View style={styles.loading}>
      <QVPlaceholder />
    </View>
  );
  const failedView = retry && (
    <View style={isEmpty && styles.middle}>
      <LoadFailed onRetry={retry} />
    </View>
  );
  const emptyContent = failedView ?? ListEmptyComponent ?? (loading ? loadingView : emptyView);
  const pageState = loading ? loadingView : failedView;

  if (!rows && !hasTallHeader) {
    return (
      <View style={[styles.list, style]}>
        {ListHeaderComponent}
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.fill}>
          {emptyContent}
        </ScrollView>
      </View>
    );
  }

  return (
    <View style={[styles.list, style]}>
      <ScrollingRows
        // The platform's list can't change its columns.
        key={listOptions.numColumns}
        {...listOptions}
        onScroll={({ nativeEvent }) => {
          isScrolled.current = nativeEvent.contentOffset.y > 0;
        }}
        ref={list}
        data={rows ?? []}
        renderRow={({ item, index }) => (
          <Row
            item={item}
            index={index}
            renderItem={renderItem}
            testID={`${link}_${index}`}
            numColumns={listOptions.numColumns}
          />
        )}
        // By its id, a row keeps what it holds (opened, half written) when others come and go.
        keyExtractor={keyExtractor ?? ((row, index) => `${link}_${(idField && row[idField]) ?? index}`)}
        initialNumToRender={requestCapacity}
        bounces={enablePullToRefresh}
        refreshControl={
          enablePullToRefresh && !staticMode ? (
            <RefreshControl
              refreshing={refreshing}
              onRefresh={pager.refresh}
              colors={[themeValue('$primaryColor')]}
              tintColor={themeValue('$primaryColor')}
            />
          ) : undefined
        }
        onEndReached={reachEnd}
        onEndReachedThreshold={END_DISTANCE}
        header={ListHeaderComponent}
        empty={emptyContent}
        footer={pageState ? !isEmpty && pageState : ListFooterComponent}
        contentContainerStyle={[isEmpty && styles.fill, contentContainerStyle]}
      />
    </View>
  );
}

type RowProps<Row> = Pick<Props<Row, unknown>, 'renderItem' | 'numColumns'> & {
  item: Row;
  index: number;
  testID: string;
};

/** A component of its own, so that a row is drawn again only when it has changed. */
function Row<Item>({ item, index, renderItem, testID, numColumns = 1 }: RowProps<Item>) {
  const column = numColumns > 1 && { flex: 1, maxWidth: `${100 / numColumns}%` as const };
  return (
    <View testID={testID} style={column}>
      {renderItem({ item, index })}
    </View>
  );
}

const styles = createStyles({
  list: { flex: 1 },
  loading: { padding: 16, backgroundColor: 'white' },
  fill: { flexGrow: 1 },
  middle: { flexGrow: 1, justifyContent: 'center' },
});
