import { useImperativeHandle, useRef } from 'react';
import { type NativeScrollEvent, ScrollView, View } from 'react-native';

import { type ChatListProps, READING_DISTANCE } from './chatListProps';

/**
 * The rows for a screen reader, which goes through them in the order in which they were made. A list that stands on
 * its foot is one that was turned over, and is read from the newest row to the oldest.
 */
export function HeardChatList<Item>({
  ref,
  data,
  keyOf,
  renderItem,
  onReading,
  ...props
}: ChatListProps<Item>) {
  const list = useRef<ScrollView>(null);
  const isReading = useRef(false);
  const toNewest = () => list.current?.scrollToEnd({ animated: false });
  useImperativeHandle(ref, () => ({ toNewest }));

  const follow = ({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) => {
    isReading.current = contentSize.height - layoutMeasurement.height - contentOffset.y > READING_DISTANCE;
    onReading(isReading.current);
  };

  return (
    <ScrollView
      {...props}
      ref={list}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
      onContentSizeChange={() => isReading.current || toNewest()}
      keyboardShouldPersistTaps="handled"
    >
      {data.map((item, index) => <View key={keyOf(item)}>{renderItem({ item, index })}</View>).reverse()}
    </ScrollView>
  );
}
