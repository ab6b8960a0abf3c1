import { useEffect, useRef } from 'react';

import { useLatest } from '#/ui/hooks/useLatest';

/** Hands a text on once the user has paused in typing it. What still waits when the screen closes is dropped. */
export function useTypingPause(onPause: (text: string) => void, pauseMs = 500) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const listener = useLatest(onPause);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    cancel: () => clearTimeout(timer.current),
    start(text: string) {
      clearTimeout(timer.current);
      timer.current = setTimeout(() => listener.current(text), pauseMs);
    },
  };
}
