import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';

import { device } from '#/platform/device';
import { useKeyboard } from './keyboard';

type Props = Omit<ScrollViewProps, 'onScroll'> & {
  /** Adds room for the keyboard on Android too, where the window does not shrink for it. */
  android?: boolean;
};

/** A scroll view that moves its content up by the height of the keyboard that opens. */
export function QVAwareScrollView({ android = false, children, ...props }: Props) {
  const [keyboardShown, keyboardHeight] = useKeyboard();
  const scrollView = useRef<ScrollView>(null);
  const offset = useRef(0);

  const followKeyboard = useEffectEvent(() => {
    scrollView.current?.scrollTo({ y: offset.current + keyboardHeight, animated: true });
  });
  useEffect(() => {
    if (keyboardShown) followKeyboard();
  }, [keyboardShown]);

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      {...props}
      ref={scrollView}
      onScroll={(event) => {
        offset.current = event.nativeEvent.contentOffset.y;
      }}
    >
      {children}
      {keyboardShown && (device.os === 'ios' || android) && <View style={{ height: keyboardHeight }} />}
    </ScrollView>
  );
}
