import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { Fragment, type Ref } from 'react';

import type { LongListProps } from './longListProps';

/** A scrolling column that holds only the rows near the reader. */
export function LongList<Row>({ ref, renderItem, ...options }: LongListProps<Row>) {
  const { data, extraData, getItemType, keyExtractor } = options;
  return (
    <FlashList
      {...options}
      ref={ref as Ref<FlashListRef<Row>>}
      // This list puts a new row into the view of one that has gone. The key keeps their states apart.
      renderItem={({ item, index }) => (
        <Fragment key={getItemType ? undefined : keyExtractor(item, index)}>
          {renderItem({ item, index })}
        </Fragment>
      )}
      // A row's position is no reason for this list to draw it anew, and rows may act on theirs.
      extraData={[data, extraData]}
      // Rows out of sight would go on running.
      maxItemsInRecyclePool={getItemType ? undefined : 0}
      maintainVisibleContentPosition={{ disabled: true }}
    />
  );
}
