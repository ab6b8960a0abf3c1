import { useEffect, useRef } from 'react';

import { useLatest } from '#/ui/useLatest';

const PAUSE_MS = 500;

/** Hands a text on once the user has paused in typing it. */
export function useTypingPause(onPause: (text: string) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const listener = useLatest(onPause);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    cancel: () => clearTimeout(timer.current),
    start(text: string) {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => listener.current(text), PAUSE_MS);
    },
  };
}
