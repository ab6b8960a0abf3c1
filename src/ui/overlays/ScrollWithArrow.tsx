import { type ComponentProps, useRef, useState } from 'react';
import { Animated, ScrollView } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useKeyboard } from '#/ui/fields/keyboard';
import { QVImage } from '#/ui/icons/QVImage';

/** What is left unseen by less is no more than the margin. */
const MARGIN = 16;

type Props = ComponentProps<typeof ScrollView> & {
  /** Of what slides in: the arrow would stand there before it. */
  appearance?: Animated.Value;
};

/**
 * For an alert or a sheet. With an arrow below while more follows: a long text may end right at the edge, and its answers lie
 * beyond it.
 */
export function ScrollWithArrow({ appearance, ...props }: Props) {
  const scroller = useRef<ScrollView>(null);
  const [length, setLength] = useState(0);
  const [room, setRoom] = useState(0);
  const [offset, setOffset] = useState(0);
  // The keyboard leaves no room for it, and whoever types knows that more is behind.
  const [isTyping] = useKeyboard();
  return (
    <>
      <ScrollView
        ref={scroller}
        onContentSizeChange={(_, height) => setLength(height)}
        onLayout={(event) => setRoom(event.nativeEvent.layout.height)}
        onScroll={(event) => setOffset(event.nativeEvent.contentOffset.y)}
        scrollEventThrottle={100}
        scrollEnabled={length > room}
        {...props}
      />
      {!isTyping && room > 0 && length - room - offset > MARGIN && (
        <Animated.View style={appearance && [styles.onSheet, { opacity: appearance }]}>
          <Pressable
            testID="more_below"
            // A screen reader goes on by itself.
            accessible={false}
            aria-hidden
            tabIndex={-1}
            onPress={() => scroller.current?.scrollToEnd()}
            style={styles.more}
          >
            <QVImage source="ic_arrow_down" tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
          </Pressable>
        </Animated.View>
      )}
    </>
  );
}

const styles = createStyles({
  more: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  onSheet: { backgroundColor: 'white' },
});
