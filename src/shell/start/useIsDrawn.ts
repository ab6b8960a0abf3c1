import { useEffect, useState } from 'react';

/** A few frames: time for the picture to reach the screen. */
const FIRST_PICTURE = 50;

/** Turns true once the first picture stands that has something to show. What is no part of it begins only then. */
export function useIsDrawn(hasContent: boolean): boolean {
  const [isDrawn, setIsDrawn] = useState(false);

  useEffect(() => {
    if (!hasContent) return;
    const timer = setTimeout(() => setIsDrawn(true), FIRST_PICTURE);
    return () => clearTimeout(timer);
  }, [hasContent]);

  return isDrawn;
}
