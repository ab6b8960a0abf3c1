import {
  Fragment,
  type ReactElement,
  startTransition,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';

import { type ChatListProps, READING_DISTANCE } from './chatListProps';

const ROWS_A_SLICE = 4;
const FIRST_SLICES = 10;
/** So far above the screen the rows are built, for a flick never to reach their end. */
const LEAD = 4000;
const USUAL_ROW_HEIGHT = 70;
const FOOT = { y: 0, animated: false };

/**
 * A list that stands on its foot. A reversed column counts its offset from the lower end, and the browser itself
 * keeps the reader's place when rows come. So no row is measured or turned over, and the rows stand in the order in
 * which they are read.
 */
export function ChatList<Item>({ data, keyOf, renderItem, ...props }: ChatListProps<Item>) {
  const rows = data.map((item, index) => (
    <Fragment key={keyOf(item)}>{renderItem({ item, index })}</Fragment>
  ));
  return <Column {...props} slices={slicesOf(rows)} />;
}

/** Oldest first, and counted from there, so that a new row moves no other into the next slice. */
function slicesOf(newestFirst: ReactElement[]): ReactElement[] {
  const rows = [...newestFirst].reverse();
  return Array.from({ length: Math.ceil(rows.length / ROWS_A_SLICE) }, (_, slice) => (
    <View key={String(slice)} style={styles.slice}>
      {rows.slice(slice * ROWS_A_SLICE, (slice + 1) * ROWS_A_SLICE)}
    </View>
  ));
}

type ColumnProps = Omit<ChatListProps<never>, 'data' | 'keyOf' | 'renderItem'> & { slices: ReactElement[] };

/** Builds the newest slices, and the older ones one by one as the reader comes near them. */
function Column({ ref, slices, onReading, style, ...props }: ColumnProps) {
  const list = useRef<ScrollView>(null);
  const offset = useRef(0);
  const [reached, setReached] = useState(Infinity);
  const first = Math.max(0, Math.min(reached, slices.length - FIRST_SLICES));

  useImperativeHandle(ref, () => ({ toNewest: () => list.current?.scrollTo(FOOT) }));

  // At the very foot the browser stays there by itself.
  useLayoutEffect(() => {
    if (slices.length > 0 && offset.current > 0 && offset.current <= READING_DISTANCE)
      list.current?.scrollTo(FOOT);
  }, [slices]);

  const onScroll = ({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) => {
    offset.current = -contentOffset.y;
    onReading(offset.current > READING_DISTANCE);
    const above = contentSize.height - layoutMeasurement.height - offset.current;
    if (above < LEAD) startTransition(() => setReached(first - 1));
  };

  return (
    <ScrollView
      {...props}
      ref={list}
      tabIndex={0}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => onScroll(nativeEvent)}
      keyboardShouldPersistTaps="handled"
      style={[styles.list, style]}
    >
      {slices.slice(first)}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { flexDirection: 'column-reverse' },
  // What is far from the screen is neither laid out nor painted. Screen readers and the page's search still find it.
  slice: {
    contentVisibility: 'auto',
    containIntrinsicBlockSize: `auto ${ROWS_A_SLICE * USUAL_ROW_HEIGHT}px`,
  } as object,
});
