import { type ReactNode, useEffect, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';

import { storage } from '#/platform/storage/fastStore';
import { useAfter } from '#/ui/hooks/useAfter';

/** What has come is drawn by then. */
const DRAWN_AFTER_MS = 500;

type Props = {
  /** The stored key of its height. */
  name: `homeFollowUpHeight_${string}`;
  isComing: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Keeps as much room for something that comes late as it took the last time, so that nothing below it moves. */
export function KeptPlace({ name, isComing, style, children }: Props) {
  const [lastHeight] = useState(() => storage.getNumber(name) ?? 0);
  const [isKept, setIsKept] = useState(true);
  const [height, setHeight] = useState(0);

  useAfter(DRAWN_AFTER_MS, () => setIsKept(false), !isComing);
  useEffect(() => {
    if (!isKept) storage.set(name, height);
  }, [name, isKept, height]);

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // In the browser a covered screen has no size.
    if (layout.width > 0) setHeight(layout.height);
  };
  return (
    <View style={[style, isKept && { minHeight: lastHeight }]}>
      <View onLayout={measure}>{children}</View>
    </View>
  );
}
