import { useImperativeHandle, useRef } from 'react';
import { FlatList } from 'react-native';

import { type ChatListProps, READING_DISTANCE } from './chatListProps';

const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: READING_DISTANCE };

/** A list that stands on its foot: the newest row is the lowest, and shows first. */
export function ChatList<Item>({ ref, keyOf, onReading, ...props }: ChatListProps<Item>) {
  const list = useRef<FlatList<Item>>(null);
  useImperativeHandle(ref, () => ({
    toNewest: () => list.current?.scrollToOffset({ offset: 0, animated: false }),
  }));

  return (
    <FlatList
      {...props}
      ref={list}
      inverted
      tabIndex={0}
      keyExtractor={keyOf}
      // Every row that is built is visited at each new message, so only those near the screen are.
      initialNumToRender={14}
      windowSize={5}
      maintainVisibleContentPosition={KEEP_PLACE}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => onReading(nativeEvent.contentOffset.y > READING_DISTANCE)}
      keyboardShouldPersistTaps="handled"
    />
  );
}
