import { useRef, useState } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';

/** How far a finger has to pull the list down. The mark moves half of it. */
const PULL = 120;
const RESTING_PLACE = 48;

/** Refreshes a list that is pulled down at its top. The browser's form of React Native's own does nothing. */
export function RefreshControl({ refreshing, onRefresh, colors, style, children }: RefreshControlProps) {
  const [pulled, setPulled] = useState(0);
  const start = useRef<number>(undefined);
  const place = refreshing ? RESTING_PLACE : Math.min(pulled, PULL) / 2;

  const move = (event: GestureResponderEvent) => {
    if (start.current === undefined || refreshing) return;
    setPulled(Math.max(0, fingerOf(event) - start.current));
  };
  const release = () => {
    if (pulled >= PULL) onRefresh?.();
    setPulled(0);
  };

  return (
    <View
      onTouchStart={(event) => {
        start.current = isAtTop(event) ? fingerOf(event) : undefined;
      }}
      onTouchMove={move}
      onTouchEnd={release}
      onTouchCancel={() => setPulled(0)}
      style={[style, styles.room]}
    >
      {children}
      {place > 0 && (
        <View
          role="progressbar"
          style={[styles.mark, { transform: [{ translateY: place }], opacity: place / RESTING_PLACE }]}
        >
          <ActivityIndicator
            size="small"
            animating={refreshing}
            hidesWhenStopped={false}
            color={colors?.[0]}
          />
        </View>
      )}
    </View>
  );
}

function fingerOf({ nativeEvent }: GestureResponderEvent): number {
  return nativeEvent.touches[0]?.pageY ?? 0;
}

/** Whether nothing between the touched spot and the whole list is scrolled down. */
function isAtTop({ target, currentTarget }: GestureResponderEvent): boolean {
  const list = currentTarget as unknown as Element;
  let element: Element | null = target as unknown as Element;
  while (element && element !== list && element.scrollTop === 0) element = element.parentElement;
  return element === list;
}

const SIZE = 40;

const styles = StyleSheet.create({
  room: { overflow: 'hidden' },
  mark: {
    position: 'absolute',
    top: -SIZE,
    alignSelf: 'center',
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.16)',
  },
});
