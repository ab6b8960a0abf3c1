import type { ComponentType, ReactNode } from 'react';
import { FlatList } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

const isPlain = tinyStore(false);

/** Puts the plain list in place of the app's. */
export const showPlain = () => isPlain.set(true);

type Props<Item> = {
  data: readonly Item[];
  /** The least that shows the same. Its name for tests ends in the row's number. */
  Plain: ComponentType<{ item: Item; index: number }>;
  /** The app's list. */
  children: ReactNode;
};

/** A list of the app, or React Native's own with the same things in it, against which the app's is measured. */
export function Compared<Item>({ data, Plain, children }: Props<Item>) {
  if (!useTinyStore(isPlain)) return children;
  return (
    <FlatList
      data={data}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item, index }) => <Plain item={item} index={index} />}
    />
  );
}

export function PlainIcon() {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24">
      <Path d="M4 12h16" stroke="black" />
    </Svg>
  );
}
