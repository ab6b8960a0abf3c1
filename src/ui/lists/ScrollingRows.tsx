import type { ReactNode, Ref } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';

import { LongList } from '#/platform/lists/longList';
import type { LongListHandle, LongListProps } from '#/platform/lists/longListProps';

/** What a screen may say to the platform's list. */
export type ListOptions<Row> = Pick<FlatListProps<Row>, 'numColumns' | 'extraData' | 'tabIndex'> &
  Pick<LongListProps<Row>, 'ItemSeparatorComponent' | 'getItemType'>;

type Props<Row> = ListOptions<Row> &
  Pick<
    FlatListProps<Row>,
    'initialNumToRender' | 'onScroll' | 'bounces' | 'refreshControl' | 'contentContainerStyle'
  > & {
    ref: Ref<LongListHandle>;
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
 * The platform's scrolling list. One is much the faster for long columns; the other can have rows side by side in an
 * Arabic layout.
 */
export function ScrollingRows<Row>({ ref, renderRow, header, footer, empty, ...options }: Props<Row>) {
  const common = {
    ...options,
    renderItem: renderRow,
    ListHeaderComponent: <>{header}</>,
    ListFooterComponent: <>{footer}</>,
    ListEmptyComponent: <View style={{ flexGrow: 1 }}>{empty}</View>,
    keyboardShouldPersistTaps: 'handled',
    keyboardDismissMode: 'on-drag',
    showsVerticalScrollIndicator: false,
    showsHorizontalScrollIndicator: false,
  } as const;

  if (options.numColumns) {
    return <FlatList {...common} ref={ref as Ref<FlatList<Row>>} onScrollToIndexFailed={() => {}} />;
  }
  return <LongList {...common} ref={ref} />;
}
