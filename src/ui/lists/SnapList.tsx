import { type ReactNode, useEffect, useState } from 'react';
import { Animated, PanResponder, Platform, StyleSheet, View } from 'react-native';

import { isRTL } from '#/platform/language';
import { isFocusByKeyboard, useIsScreenReaderOn } from '#/platform/views/screenReader';
import { Pressable } from '#/ui/buttons/Pressable';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { useLatest } from '#/ui/hooks/useLatest';

/** A finger that has moved less is still a press. */
const DRAG_STARTS = 8;
/** Of a slide's width: a drag this long leads to the next slide. */
const ENOUGH = 0.15;
const SETTLE_MS = 250;

type Props<Item> = {
  items: readonly Item[];
  /** The slide in the middle. */
  index: number;
  onChange: (index: number) => void;
  slideWidth: number;
  /** How large the slides beside the middle one are drawn. */
  neighbourScale?: number;
  renderItem: (item: Item, index: number) => ReactNode;
  /** Where the slide on show begins, in place of the middle. */
  inset?: number;
  /** With it, a tap on a slide at the side brings it in. This is what a screen reader calls the slide there. */
  labelOf?: (item: Item) => string;
  testID?: string;
};

/**
 * A few slides side by side in the order of reading, one of them in the middle. It moves them itself: scroll views
 * count their offset from another side on every platform once the layout is mirrored, and a mouse can't drag them.
 * Android's screen reader goes to nothing beyond the edge: for its user all slides stand on the screen.
 */
export function SnapList<Item>(props: Props<Item>) {
  const { items, index, slideWidth, neighbourScale = 0.9, renderItem, inset, labelOf, testID } = props;
  /** Counted in slides. */
  const [position] = useState(() => new Animated.Value(index));
  const [dragged, setDragged] = useState<number>();
  const isHeard = useIsScreenReaderOn();
  const latest = useLatest(props);
  const [responder] = useState(() => dragResponder(setDragged, latest));

  useEffect(() => {
    if (dragged !== undefined) return position.setValue(dragged);
    const settling = settleAt(position, index);
    return () => settling.stop();
  }, [position, index, dragged]);

  const translateX = Animated.multiply(position, -forward() * slideWidth);
  return (
    <View
      testID={testID}
      aria-roledescription="carousel"
      {...(!isHeard && responder.panHandlers)}
      style={styles.window}
    >
      <View
        style={[
          !isHeard && { width: slideWidth },
          inset !== undefined && { alignSelf: 'flex-start', marginStart: inset },
          dragged !== undefined && styles.untouchable,
        ]}
      >
        <Animated.View
          style={[
            styles.row,
            isHeard ? styles.rows : { width: items.length * slideWidth, transform: [{ translateX }] },
          ]}
        >
          {items.map((item, place) => {
            const scale = position.interpolate({
              inputRange: [place - 1, place, place + 1],
              outputRange: [neighbourScale, 1, neighbourScale],
              extrapolate: 'clamp',
            });
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: slides never change places
              <Animated.View key={place} style={{ width: slideWidth, transform: [{ scale }] }}>
                {labelOf && (
                  <Pressable
                    accessibilityRole="radio"
                    accessibilityLabel={labelOf(item)}
                    aria-checked={place === index}
                    onPress={() => props.onChange(place)}
                    // Who comes by keyboard sees the slide before choosing it.
                    onFocus={({ currentTarget }) =>
                      isFocusByKeyboard(currentTarget) && settleAt(position, place)
                    }
                    onBlur={() => settleAt(position, index)}
                    style={[StyleSheet.absoluteFill, styles.over, place === index && styles.untouchable]}
                  />
                )}
                {renderItem(item, place)}
              </Animated.View>
            );
          })}
        </Animated.View>
      </View>
    </View>
  );
}

function settleAt(position: Animated.Value, place: number) {
  const settling = Animated.timing(position, {
    toValue: place,
    duration: SETTLE_MS,
    useNativeDriver: nativeDriver,
  });
  settling.start();
  return settling;
}

/** The side on which the next slide lies. */
const forward = () => (isRTL() ? -1 : 1);

function dragResponder<Item>(
  setDragged: (position?: number) => void,
  list: { readonly current: Props<Item> },
) {
  const slidesOf = (dx: number) => (-forward() * dx) / list.current.slideWidth;
  const inside = (position: number) => Math.min(Math.max(position, 0), list.current.items.length - 1);

  return PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.abs(dx) > Math.max(Math.abs(dy), DRAG_STARTS),
    onPanResponderTerminationRequest: () => false,
    onPanResponderMove: (_, { dx }) => setDragged(inside(list.current.index + slidesOf(dx))),
    onPanResponderTerminate: () => setDragged(undefined),
    onPanResponderRelease(_, { dx }) {
      const slides = slidesOf(dx);
      const steps = Math.sign(slides) * Math.ceil(Math.abs(slides) - ENOUGH);
      list.current.onChange(inside(list.current.index + steps));
      setDragged(undefined);
    },
  });
}

const styles = StyleSheet.create({
  window: {
    alignItems: 'center',
    overflow: 'hidden',
    // Otherwise a browser takes the drag for scrolling or for marking text, and scrolls to a slide that gets the focus.
    ...Platform.select({ web: { touchAction: 'pan-y', userSelect: 'none', overflow: 'clip' as 'hidden' } }),
  },
  // A browser would take the end of a drag for a click on the slide.
  untouchable: { pointerEvents: 'none' },
  row: { flexDirection: 'row' },
  rows: { flexWrap: 'wrap', justifyContent: 'center', rowGap: 8 },
  // Said before what stands on the slide, and yet above it for a finger.
  over: { zIndex: 1 },
});
