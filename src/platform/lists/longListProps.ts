import type { ComponentType, ReactElement, Ref } from 'react';
import type { ScrollViewProps } from 'react-native';

export type LongListHandle = { scrollToIndex(place: { index: number; animated?: boolean }): void };

export type LongListProps<Row> = Omit<ScrollViewProps, 'style'> & {
  ref: Ref<LongListHandle>;
  data: readonly Row[];
  renderItem: (row: { item: Row; index: number }) => ReactElement;
  keyExtractor: (row: Row, index: number) => string;
  /**
   * With it, a phone puts a row that comes into sight into the views of one of its type that has left, which costs
   * much less than new ones. Only for rows that keep no state of their own.
   */
  getItemType?: (row: Row, index: number) => string;
  extraData?: unknown;
  /** Called on coming near the end, and again when the rows have changed and it is still near. */
  onEndReached: () => void;
  /** How near, as a part of the visible length. */
  onEndReachedThreshold: number;
  ItemSeparatorComponent?: ComponentType | null;
  ListHeaderComponent: ReactElement;
  ListFooterComponent: ReactElement;
  ListEmptyComponent: ReactElement;
};
