import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { Dimensions, ScrollView, type ScrollViewProps, View } from 'react-native';

import { measureFocusedField } from '#/platform/views/keyboard';
import { useKeyboard } from './keyboard';

type Props = ScrollViewProps & {
  ref?: Ref<ScrollView>;
  /** How much above the keyboard is covered by something that floats there. */
  floating?: number;
  /** How far below a field the form goes on that should stay in sight with it: its button, for example. */
  roomBelowField?: number;
  /** What is around the form ends above the keyboard. The form needs no room behind it then. */
  isAboveKeyboard?: boolean;
};

/** Stays free above a field that is moved up, for its caption and the screen's title bar. */
const ROOM_ABOVE_FIELD = 110;

/** A form's scroll view: the field in which one types stays above the keyboard, and so can everything else. */
export function KeyboardScrollView({
  ref,
  floating = 0,
  roomBelowField = 16,
  isAboveKeyboard = false,
  children,
  ...props
}: Props) {
  const [, keyboardHeight] = useKeyboard();
  const scrollView = useRef<ScrollView>(null);
  const offset = useRef(0);
  useImperativeHandle(ref, () => scrollView.current as ScrollView);

  const reveal = useEffectEvent(() => {
    if (keyboardHeight === 0) return;
    const end = Dimensions.get('window').height - keyboardHeight - floating;
    measureFocusedField((top, bottom) => {
      const hidden = Math.min(bottom + roomBelowField - end, top - ROOM_ABOVE_FIELD);
      if (hidden > 0) scrollView.current?.scrollTo({ y: offset.current + hidden, animated: true });
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what the keyboard covers is what changes the place
  useEffect(() => reveal(), [keyboardHeight, floating]);

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      {...props}
      ref={scrollView}
      onScroll={(event) => {
        offset.current = event.nativeEvent.contentOffset.y;
        props.onScroll?.(event);
      }}
    >
      <View onFocus={() => reveal()} style={{ flexGrow: 1 }}>
        {children}
      </View>
      <View style={{ height: keyboardHeight > 0 && !isAboveKeyboard ? keyboardHeight + floating : 0 }} />
    </ScrollView>
  );
}
