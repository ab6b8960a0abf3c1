import { useEffect, useEffectEvent } from 'react';

/** Takes a step some time after the view has come and `isDue` is true, unless the view has gone by then. */
export function useAfter(delay: number, step: () => void, isDue = true): void {
  const take = useEffectEvent(step);
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(() => take(), delay);
    return () => clearTimeout(timer);
  }, [isDue, delay]);
}
