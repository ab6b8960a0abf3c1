import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ComponentType, Fragment, type ReactNode, type Ref } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';

import { ListCell } from '#/platform/views/listCell';
import { YieldingScrollView } from './YieldingScrollView';

type Place = { animated?: boolean; viewPosition?: number };

/** What both lists can do. */
export type ScrollingRowsHandle<Row> = {
  scrollToIndex(place: Place & { index: number; viewOffset?: number }): void;
  scrollToItem(place: Place & { item: Row }): void;
  scrollToEnd(options?: { animated?: boolean }): void;
};

/** What a screen may say to the platform's list. */
export type ListOptions<Row> = Pick<
  FlatListProps<Row>,
  | 'numColumns'
  | 'columnWrapperStyle'
  | 'removeClippedSubviews'
  | 'contentInset'
  | 'decelerationRate'
  | 'extraData'
  | 'getItemLayout'
  | 'initialScrollIndex'
  | 'inverted'
  | 'pagingEnabled'
  | 'scrollEnabled'
  | 'snapToInterval'
  | 'snapToAlignment'
  | 'scrollEventThrottle'
  | 'onScroll'
  | 'onScrollBeginDrag'
  | 'onScrollEndDrag'
  | 'onMomentumScrollBegin'
  | 'onMomentumScrollEnd'
  | 'tabIndex'
  | 'windowSize'
  | 'maxToRenderPerBatch'
  | 'updateCellsBatchingPeriod'
> & {
  ItemSeparatorComponent?: ComponentType | null;
  /**
   * With it, a row that comes into sight takes over the views of one of its type that has left, which costs much less
   * than new ones. Only for rows that keep no state of their own.
   */
  getItemType?: (row: Row, index: number) => string;
};

type Props<Row> = ListOptions<Row> &
  Pick<
    FlatListProps<Row>,
    | 'horizontal'
    | 'initialNumToRender'
    | 'bounces'
    | 'keyboardDismissMode'
    | 'refreshControl'
    | 'contentContainerStyle'
    | 'onEndReachedThreshold'
  > & {
    ref: Ref<ScrollingRowsHandle<Row>>;
    data: readonly Row[];
    renderRow: (row: { item: Row; index: number }) => ReactNode;
    keyExtractor: (row: Row, index: number) => string;
    onEndReached: () => void;
    header: ReactNode;
    footer: ReactNode;
    /** Shown in place of the rows when there are none. */
    empty: ReactNode;
  };

/**
 * The platform's scrolling list. One is much the faster for long columns; the other does what that one can't:
 * rows side by side in an Arabic layout, turned lists, lists that leave the scrolling to their page.
 */
export function ScrollingRows<Row>({ ref, renderRow, header, footer, empty, ...options }: Props<Row>) {
  const { horizontal, inverted, numColumns = 1, scrollEnabled, data, extraData, getItemType } = options;
  const common = {
    ...options,
    // The faster list puts a new row into the view of one that has gone. The key keeps their states apart.
    renderItem: ({ item, index }: { item: Row; index: number }) => (
      <Fragment key={getItemType ? undefined : options.keyExtractor(item, index)}>
        {renderRow({ item, index })}
      </Fragment>
    ),
    ListHeaderComponent: <>{header}</>,
    ListFooterComponent: <>{footer}</>,
    ListEmptyComponent: <View style={{ flexGrow: 1 }}>{empty}</View>,
    keyboardShouldPersistTaps: 'handled',
    showsVerticalScrollIndicator: false,
    showsHorizontalScrollIndicator: false,
  } as const;

  if (horizontal || inverted || numColumns > 1 || scrollEnabled === false) {
    return <FlatList {...common} ref={ref as Ref<FlatList<Row>>} onScrollToIndexFailed={() => {}} />;
  }
  return (
    <FlashList
      {...common}
      ref={ref as Ref<FlashListRef<Row>>}
      CellRendererComponent={ListCell}
      // A row's position is no reason for this list to draw it anew, and rows may act on theirs.
      extraData={[data, extraData]}
      // Rows out of sight would go on running.
      maxItemsInRecyclePool={getItemType ? undefined : 0}
      renderScrollComponent={YieldingScrollView}
      maintainVisibleContentPosition={{ disabled: true }}
    />
  );
}
