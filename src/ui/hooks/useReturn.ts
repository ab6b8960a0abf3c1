import { useEffect, useEffectEvent } from 'react';

import type { Navigation } from '#/core/routes';

/** Runs when the member comes back to a screen from one above it. */
export function useReturn(navigation: Navigation, onReturn: () => void): void {
  const run = useEffectEvent(onReturn);
  useEffect(() => {
    let wasAway = !navigation.isFocused();
    const ends = [
      navigation.addListener('blur', () => {
        wasAway = true;
      }),
      navigation.addListener('focus', () => wasAway && run()),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [navigation]);
}
