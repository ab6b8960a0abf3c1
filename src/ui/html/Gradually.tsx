import { type ReactNode, useEffect, useState } from 'react';

/** About a screen. */
const FIRST = 12;
const STEP = 6;

/** Draws a long column of views in steps, so that the screen hears the user meanwhile. */
export function Gradually({ children }: { children: ReactNode[] }) {
  const [count, setCount] = useState(FIRST);
  const isWhole = count >= children.length;

  useEffect(() => {
    if (isWhole) return;
    const frame = requestAnimationFrame(() => setCount(count + STEP));
    return () => cancelAnimationFrame(frame);
  }, [isWhole, count]);

  return isWhole ? children : children.slice(0, count);
}
