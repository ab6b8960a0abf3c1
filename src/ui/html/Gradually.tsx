import { type ReactNode, startTransition, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';

import { stacked } from '#/ui/stacked';

const STEP = 4;
/** About a screen of paragraphs. */
const FIRST_STEPS = 2;

/**
 * Draws a long column of views in steps, so that the screen hears the user meanwhile. Each step stands in a view of
 * its own, which need not be measured again for the next.
 */
export function Gradually({ children, onWhole }: { children: ReactNode[]; onWhole?: () => void }) {
  const [count, setCount] = useState(FIRST_STEPS);
  const steps = Math.ceil(children.length / STEP);
  const isWhole = count >= steps;

  const tellWhole = useEffectEvent(() => onWhole?.());
  useEffect(() => {
    if (isWhole) return void tellWhole();
    const frame = requestAnimationFrame(() => startTransition(() => setCount(count + 1)));
    return () => cancelAnimationFrame(frame);
  }, [isWhole, count]);

  if (steps <= FIRST_STEPS) return children;
  return (
    <View style={stacked}>
      {Array.from({ length: Math.min(count, steps) }, (_, step) => (
        <View key={String(step)}>{children.slice(step * STEP, (step + 1) * STEP)}</View>
      ))}
    </View>
  );
}
