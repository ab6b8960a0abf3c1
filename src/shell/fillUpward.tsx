/*
 * Puts functions of higher folders into the core's upward object, so that the core can call them
 * without importing those folders.
 */
import { QVBridge } from '#/bridge/QVBridge';
import { upward } from '#/core/upward';
import { getFCMToken } from '#/ui/pushToken';
import { QVActionSheet } from '#/ui/QVActionSheet';
import { exportContentDeepLinking, handleDeepLinkingRedirect } from './deepLinks';
import { handleHashInfo } from './handleHashInfo';
import { handleNotification } from './handleNotification';
import { QVForceUpdate } from './QVForceUpdate';

/** Gives the core what it needs of the folders above it. */
export function fillUpward(): void {
  // Changes the shared object in place, so modules that imported it earlier see the entries too.
  Object.assign(upward, {
    hideActionSheet: QVActionSheet.hide,
    handleNotification,
    exportContentDeepLinking,
    handleDeepLinkingRedirect,
    handleHashInfo,
    getFCMToken,
    forceUpdateView: (link?: string) => <QVForceUpdate forceLink={link} />,
    bridge: QVBridge,
  } satisfies Partial<typeof upward>);
}
