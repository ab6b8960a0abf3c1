import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';

import { useKeyboard } from './keyboard';

type Props = Omit<ScrollViewProps, 'onScroll'> & {
  /** No phone's window shrinks for the keyboard any more, so the room for it is always there and this changes nothing. */
  android?: boolean;
};

/**
 * A scroll view that moves its content up by the height of the keyboard that opens, wherever the field is. A form is
 * better off with `KeyboardScrollView`, which moves no further than its field needs.
 */
export function QVAwareScrollView({ android: _, children, ...props }: Props) {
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
      {keyboardShown && <View style={{ height: keyboardHeight }} />}
    </ScrollView>
  );
}
