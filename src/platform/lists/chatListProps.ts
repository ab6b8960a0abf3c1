import type { ReactElement, Ref } from 'react';
import type { ViewProps } from 'react-native';

/** Further up than this the member is reading, and a new row does not move the list. */
export const READING_DISTANCE = 120;

export type ChatListHandle = { toNewest(): void };

export type ChatListProps<Item> = Pick<ViewProps, 'testID' | 'style'> & {
  ref?: Ref<ChatListHandle>;
  /** Newest first. */
  data: readonly Item[];
  keyOf: (item: Item) => string;
  renderItem: (row: { item: Item; index: number }) => ReactElement;
  contentContainerStyle?: ViewProps['style'];
  /** Told at every move of the list. */
  onReading: (isReading: boolean) => void;
};
