import { useEffect, useEffectEvent } from 'react';

/** Takes a step some time after `isDue` has turned true, unless the view has gone by then. */
export function useAfter(isDue: boolean, delay: number, step: () => void): void {
  const take = useEffectEvent(step);
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(() => take(), delay);
    return () => clearTimeout(timer);
  }, [isDue, delay]);
}
