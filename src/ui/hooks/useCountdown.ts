import { useEffect, useEffectEvent, useState } from 'react';

import { steadyNow } from '#/platform/steadyClock';

const TICK = 1000;

/**
 * Whole seconds until something is possible again. Time that the app spends in the background counts too. A start with
 * 0 ends the countdown at once; `onEnd` hears only of one that ran out.
 */
export function useCountdown(onEnd?: () => void): [seconds: number, start: (seconds: number) => void] {
  const [seconds, setSeconds] = useState(0);
  const [end, setEnd] = useState(0);

  const tick = useEffectEvent((): boolean => {
    const left = Math.max(0, Math.round((end - steadyNow()) / 1000));
    setSeconds(left);
    if (left > 0) return true;
    onEnd?.();
    return false;
  });
  useEffect(() => {
    if (end === 0) return;
    const ticker = setInterval(() => {
      if (!tick()) clearInterval(ticker);
    }, TICK);
    return () => clearInterval(ticker);
  }, [end]);

  const start = (from: number) => {
    setSeconds(from);
    setEnd(from > 0 ? steadyNow() + from * 1000 : 0);
  };
  return [seconds, start];
}
