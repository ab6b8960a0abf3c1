import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { Fragment, useImperativeHandle, useRef } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

import type { LongListHandle, LongListProps } from './longListProps';

/**
 * A row's size may be told while the list is drawing itself without that row. The list throws then, though it is about
 * to measure anew.
 */
function Cell({ onLayout, ...props }: ViewProps) {
  const tell = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch (error) {
      if (!String(error).includes('out of bounds')) throw error;
    }
  };
  return <View {...props} onLayout={tell} />;
}

/** A scrolling column that holds only the rows near the reader. */
export function LongList<Row>({ ref, renderItem, ...options }: LongListProps<Row>) {
  const { data, extraData, getItemType, keyExtractor } = options;
  const list = useRef<FlashListRef<Row>>(null);
  useImperativeHandle(ref, () => list.current as LongListHandle);

  // In a browser the screens below have no size. A list that took all of its rows for as low would never draw them again.
  const isHidden = useRef(false);
  const measureAnew = ({ nativeEvent }: LayoutChangeEvent) => {
    const wasHidden = isHidden.current;
    isHidden.current = nativeEvent.layout.height === 0;
    const { height = 0 } = list.current?.getChildContainerDimensions() ?? {};
    if (wasHidden && height <= 0) list.current?.clearLayoutCacheOnUpdate();
  };

  return (
    <FlashList
      {...options}
      ref={list}
      onLayout={measureAnew}
      CellRendererComponent={Cell}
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
