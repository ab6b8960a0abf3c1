import { useRef } from 'react';

export const PRESS_GUARD_MS = 200;

/** Returns a function that answers false to a press that follows the last taken one too quickly. */
export function usePressGuard(wait = PRESS_GUARD_MS): () => boolean {
  const armed = useRef(false);
  return () => {
    if (armed.current) return false;
    armed.current = true;
    setTimeout(() => {
      armed.current = false;
    }, wait);
    return true;
  };
}
