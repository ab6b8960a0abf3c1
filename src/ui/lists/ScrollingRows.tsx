import type { ReactNode, Ref } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';

import { LongList } from '#/platform/lists/longList';
import type { LongListHandle, LongListProps } from '#/platform/lists/longListProps';

export type ScrollingRowsHandle<Row> = LongListHandle<Row>;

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
> &
  Pick<LongListProps<Row>, 'ItemSeparatorComponent' | 'getItemType'>;

type Props<Row> = ListOptions<Row> &
  Pick<
    FlatListProps<Row>,
    | 'horizontal'
    | 'initialNumToRender'
    | 'bounces'
    | 'keyboardDismissMode'
    | 'refreshControl'
    | 'contentContainerStyle'
  > & {
    ref: Ref<ScrollingRowsHandle<Row>>;
    data: readonly Row[];
    renderRow: LongListProps<Row>['renderItem'];
    keyExtractor: (row: Row, index: number) => string;
    onEndReached: () => void;
    onEndReachedThreshold: number;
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
  const { horizontal, inverted, numColumns = 1, scrollEnabled } = options;
  const common = {
    ...options,
    renderItem: renderRow,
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
  return <LongList {...common} ref={ref} />;
}
