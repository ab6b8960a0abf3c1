import { startTransition, useEffect, useState } from 'react';

/**
 * Counts from `first` up to `steps`, by one after each frame: for what is too much to draw at once. Between two
 * steps, and within each, the screen hears the user.
 */
export function useSteps(steps: number, first: number): number {
  const [count, setCount] = useState(first);
  useEffect(() => {
    if (count >= steps) return;
    const frame = requestAnimationFrame(() => startTransition(() => setCount(count + 1)));
    return () => cancelAnimationFrame(frame);
  }, [count, steps]);
  return Math.min(count, steps);
}
