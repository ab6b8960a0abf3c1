import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { stacked } from '#/ui/frame/stacked';
import { useSteps } from '#/ui/hooks/useSteps';

const STEP = 3;
/** About a screen of paragraphs. */
const FIRST_STEPS = 2;

/**
 * Draws a long column of views in steps, so that the screen hears the user meanwhile. Each step stands in a view of
 * its own, which need not be measured again for the next.
 */
export function Gradually({ children, onWhole }: { children: ReactNode[]; onWhole?: () => void }) {
  const steps = Math.ceil(children.length / STEP);
  const count = useSteps(steps, FIRST_STEPS);

  const tellWhole = useEffectEvent(() => onWhole?.());
  useEffect(() => {
    if (count === steps) tellWhole();
  }, [count, steps]);

  if (steps <= FIRST_STEPS) return children;
  return (
    <View style={stacked}>
      {Array.from({ length: count }, (_, step) => (
        <View key={String(step)}>{children.slice(step * STEP, (step + 1) * STEP)}</View>
      ))}
    </View>
  );
}
