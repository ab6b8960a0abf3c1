import { type ComponentProps, useRef, useState } from 'react';
import { ScrollView } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';

/** What is left unseen by less is no more than the margin. */
const MARGIN = 16;

/** With an arrow below while more follows: a long text may end right at the edge, and its answers lie beyond it. */
export function AlertScroll(props: ComponentProps<typeof ScrollView>) {
  const scroller = useRef<ScrollView>(null);
  const [length, setLength] = useState(0);
  const [room, setRoom] = useState(0);
  const [offset, setOffset] = useState(0);
  return (
    <>
      <ScrollView
        ref={scroller}
        onContentSizeChange={(_, height) => setLength(height)}
        onLayout={(event) => setRoom(event.nativeEvent.layout.height)}
        onScroll={(event) => setOffset(event.nativeEvent.contentOffset.y)}
        scrollEventThrottle={100}
        {...props}
      />
      {room > 0 && length - room - offset > MARGIN && (
        // A screen reader goes on by itself.
        <Pressable
          testID="more_below"
          accessible={false}
          aria-hidden
          tabIndex={-1}
          onPress={() => scroller.current?.scrollToEnd()}
          style={styles.more}
        >
          <QVImage source="ic_arrow_down" tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
        </Pressable>
      )}
    </>
  );
}

const styles = createStyles({
  more: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
