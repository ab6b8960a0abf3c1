import { useEffect } from 'react';

import { SCREEN_SETTLES_MS, whereFocusIs } from '#/platform/views/screenReader';
import { isLayerOpen } from '#/ui/overlays/layers';
import { waitForFocus } from '#/ui/text/announcements';

export type Visited = { addListener(event: 'focus' | 'blur', listener: () => void): () => void };

/** Who comes back to a screen without seeing it goes on where they left it. */
export function useFocusReturn(navigation: Visited): void {
  useEffect(() => {
    let returnFocus = () => {};
    let timer: ReturnType<typeof setTimeout>;
    const stopBlur = navigation.addListener('blur', () => {
      clearTimeout(timer);
      returnFocus = whereFocusIs();
    });
    const stopFocus = navigation.addListener('focus', () => {
      waitForFocus(SCREEN_SETTLES_MS);
      timer = setTimeout(() => {
        // What has opened over the screen since has the focus.
        if (!isLayerOpen()) returnFocus();
      }, SCREEN_SETTLES_MS);
    });
    return () => {
      clearTimeout(timer);
      stopBlur();
      stopFocus();
    };
  }, [navigation]);
}
