import { useEffect } from 'react';

import { QVBridge } from '#/bridge/QVBridge';
import { device } from '#/platform/device';
import { links } from '#/platform/links/links';
import { engagement } from '#/platform/vendors/engagement';
import { handleNotification } from '#/shell/notifications/handleNotification';
import { handleOpenURL } from './handleOpenURL';

/** An iPhone tells the link before the screens are there. */
const IOS_WAIT = 1000;

/** Follows the link that opened the app, those that come while it runs, and the buttons of in-app messages. */
export function useOpenedLinks(isActive: boolean): void {
  useEffect(() => {
    if (!isActive) return;
    let timer: ReturnType<typeof setTimeout>;
    openedLink().then((url) => {
      timer = setTimeout(() => handleOpenURL({ url }), device.os === 'ios' ? IOS_WAIT : 0);
    });

    const ends = [
      links.listen((url) => handleOpenURL({ url })),
      engagement.onInAppButton((values) => {
        if (typeof values.redirect_to === 'string' && values.redirect_to) handleNotification(values);
      }),
    ];
    return () => {
      clearTimeout(timer);
      for (const end of ends) end();
    };
  }, [isActive]);
}

/** The native module also knows links that its own notices opened. */
async function openedLink(): Promise<string | null | undefined> {
  if (device.os === 'ios') return links.initial();
  return new Promise((resolve) => QVBridge.getOpenedUrl((opened) => resolve(opened?.url)));
}
