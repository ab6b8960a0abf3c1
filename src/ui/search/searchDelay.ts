import { useEffect, useRef } from 'react';

/** Someone who has just arrived is given more time for the first words. */
const FIRST_WAIT_MS = 3000;
const WAIT_MS = 2000;

/** Holds a search back until the user pauses. What still waits when the screen closes is dropped. */
export function useSearchDelay(search: (text: string) => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    cancel: () => clearTimeout(timer.current),
    start(text: string) {
      const wait = timer.current === undefined ? FIRST_WAIT_MS : WAIT_MS;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => search(text), wait);
    },
  };
}
