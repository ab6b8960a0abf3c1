import { Fragment, useImperativeHandle, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { type ChatListProps, READING_DISTANCE } from './chatListProps';

const FOOT = { y: 0, animated: false };

/**
 * A reversed column, which stands on its foot: its offset counts from there, and the browser itself keeps the
 * reader's place when rows come.
 */
export function ChatList<Item>({
  ref,
  data,
  keyOf,
  renderItem,
  onReading,
  style,
  ...props
}: ChatListProps<Item>) {
  const list = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => ({ toNewest: () => list.current?.scrollTo(FOOT) }));

  return (
    <ScrollView
      {...props}
      ref={list}
      tabIndex={0}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => onReading(-nativeEvent.contentOffset.y > READING_DISTANCE)}
      keyboardShouldPersistTaps="handled"
      style={[styles.list, style]}
    >
      {data
        .map((item, index) => <Fragment key={keyOf(item)}>{renderItem({ item, index })}</Fragment>)
        .reverse()}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ list: { flexDirection: 'column-reverse' } });
