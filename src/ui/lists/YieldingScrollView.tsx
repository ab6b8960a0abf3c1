import { type Ref, startTransition, useState } from 'react';
import { Platform, ScrollView, type ScrollViewProps } from 'react-native';

import { useLatest } from '#/ui/useLatest';

/** How far ahead of a flick the list keeps its rows built. */
const BUILT_AHEAD = Platform.OS === 'web' ? 700 : 350;

/** Without it, a browser may paint all that is in sight anew at every step. */
const sliding = Platform.select<object>({ web: { willChange: 'scroll-position' } });

/**
 * The scrolling view of a long list. The rows that a flick asks for are built in slices, and frames go on between
 * them. When the built rows are about to run out, the next ones come at once: a late frame is better than a gap.
 */
export function YieldingScrollView({
  onScroll,
  style,
  ...props
}: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const [builtFor, setBuiltFor] = useState(0);
  // The platform's view calls the handler of a drawing that is not on the screen yet.
  const shownFor = useLatest(builtFor);
  return (
    <ScrollView
      scrollEventThrottle={1}
      {...props}
      onScroll={(event) => {
        const { y } = event.nativeEvent.contentOffset;
        // It arrives together with the rows that were asked for.
        startTransition(() => setBuiltFor(y));
        if (Math.abs(y - shownFor.current) > BUILT_AHEAD) onScroll?.(event);
        else startTransition(() => onScroll?.(event));
      }}
      style={[style, sliding]}
    />
  );
}
