import { type RefObject, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

/** What is left unseen by less is no more than the page's margin. */
const MARGIN = 16;

/** Whether a page that takes these `measures` has more than it shows, and what leads to its end while that is out of sight. */
export function useCutOff(page: RefObject<ScrollView | null>) {
  const [room, setRoom] = useState(0);
  const [length, setLength] = useState(0);
  /** How long the page was when its end was in sight. What comes after that is unseen again. */
  const [seen, setSeen] = useState(0);
  const below = room > 0 ? length - room : 0;
  const measures: ScrollViewProps = {
    onLayout: ({ nativeEvent }) => setRoom(nativeEvent.layout.height),
    onContentSizeChange: (_, height) => setLength(height),
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }) => setSeen(nativeEvent.contentOffset.y + MARGIN < below ? 0 : length),
  };
  const showRest = below > MARGIN && length !== seen ? () => page.current?.scrollToEnd() : undefined;
  return { room, isCutOff: below > 0, showRest, measures };
}
