import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

export type FieldPlaces = ReturnType<typeof useFieldPlaces>;

/** Knows where the fields of a long form stand, to bring one back into sight when something is wrong with it. */
export function useFieldPlaces<Name extends string = string>() {
  const scrollView = useRef<ScrollView>(null);
  const tops = useRef(new Map<Name, number>());
  return {
    scrollView,
    /** The properties of the view around a field. */
    placeOf: (name: Name) => ({
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => void tops.current.set(name, nativeEvent.layout.y),
    }),
    show: (name: Name) => scrollView.current?.scrollTo({ y: tops.current.get(name) ?? 0, animated: true }),
  };
}
