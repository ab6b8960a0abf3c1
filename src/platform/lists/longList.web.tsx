import { type Ref, useImperativeHandle, useState } from 'react';
import { ScrollView, View } from 'react-native';

import { roomAfter, sum } from './builtRows';
import type { LongListProps } from './longListProps';
import { useBuiltRows } from './useBuiltRows.web';

/** Further than any footer is tall. */
const BEYOND_THE_END = 100_000;

/** When heights change, a browser holds something in sight in its place. That must be a row or the header. */
const loose = { overflowAnchor: 'none' } as const;

/**
 * A scrolling column that holds only the rows near the reader. They stand in the page's own flow, so the browser
 * places and scrolls them, and the next ones are built between frames, well before they come into sight.
 */
export function LongList<Row>({
  ref,
  data,
  renderItem,
  keyExtractor,
  initialScrollIndex,
  onEndReached,
  onEndReachedThreshold,
  ItemSeparatorComponent,
  ListHeaderComponent,
  ListFooterComponent,
  ListEmptyComponent,
  ...scrolling
}: LongListProps<Row>) {
  const [scroller, setScroller] = useState<HTMLElement | null>(null);
  const [column, setColumn] = useState<HTMLElement | null>(null);
  const { built, goTo } = useBuiltRows({
    scroller,
    column,
    data,
    firstAim: initialScrollIndex ? { index: initialScrollIndex } : undefined,
    onEndReached,
    onEndReachedThreshold,
  });

  useImperativeHandle(ref, () => ({
    scrollToIndex: goTo,
    scrollToItem: ({ item, ...place }) => goTo({ ...place, index: data.indexOf(item) }),
    scrollToEnd: (options) => goTo({ ...options, index: data.length - 1, viewOffset: -BEYOND_THE_END }),
  }));

  const first = built.before.length;
  return (
    <ScrollView {...scrolling} ref={setScroller as Ref<unknown> as Ref<ScrollView>}>
      <View>{ListHeaderComponent}</View>
      <div ref={setColumn}>
        <div style={{ ...loose, height: sum(built.before) }} />
        {data.slice(first, built.end).map((item, place) => (
          <Cell
            key={keyExtractor(item, first + place)}
            item={item}
            index={first + place}
            renderItem={renderItem}
            Separator={first + place < data.length - 1 ? ItemSeparatorComponent : null}
          />
        ))}
        <div style={{ ...loose, height: roomAfter(built, data.length) }} />
      </div>
      {data.length === 0 && ListEmptyComponent}
      <div style={loose}>
        <View>{ListFooterComponent}</View>
      </div>
    </ScrollView>
  );
}

type CellProps<Row> = Pick<LongListProps<Row>, 'renderItem'> & {
  item: Row;
  index: number;
  Separator: LongListProps<Row>['ItemSeparatorComponent'];
};

/** A component of its own, so that the rows that stay are not drawn again at each step. */
function Cell<Row>({ item, index, renderItem, Separator }: CellProps<Row>) {
  return (
    <div>
      {renderItem({ item, index })}
      {Separator && <Separator />}
    </div>
  );
}
