import { useEffect, useRef } from 'react';
import type { ScrollView, View } from 'react-native';

/** Time to see whose page it is. */
const SCROLL_DELAY = 2000;

/**
 * Brings `target` to `margin` points below the top, a moment after each new `occasion`. `content` is the one view
 * inside `scrollView`.
 */
export function useLateScroll(occasion: string | false, margin = 0) {
  const scrollView = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const target = useRef<View>(null);

  useEffect(() => {
    if (occasion === false) return;
    const timer = setTimeout(() => {
      if (!content.current) return;
      target.current?.measureLayout(content.current, (_x, y) =>
        scrollView.current?.scrollTo({ y: Math.max(y - margin, 0), animated: true }),
      );
    }, SCROLL_DELAY);
    return () => clearTimeout(timer);
  }, [occasion, margin]);

  return { scrollView, content, target };
}
