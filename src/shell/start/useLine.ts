import { useEffect } from 'react';

import { events } from '#/core/events';
import { onNetworkState } from '#/platform/network/networkState';

/** Tells the screens when the phone has a network again, so that nobody has to start the app anew for it. */
export function useLine(): void {
  useEffect(() => {
    let isLost = false;
    return onNetworkState((isConnected) => {
      if (isConnected && isLost) events.emit('lineIsBack');
      isLost = !isConnected;
    });
  }, []);
}
