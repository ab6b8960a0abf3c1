import { upward } from '#/core/upward';
import { exportContentDeepLinking, handleDeepLinkingRedirect } from '#/shell/links/deepLinks';
import { handleHashInfo } from '#/shell/links/handleHashInfo';
import { handleOpenSubscription } from '#/shell/links/handleOpenSubscription';
import { openLinkedRecord } from '#/shell/links/linkedRecord';
import { untilRoutable } from '#/shell/navigation/canRoute';
import { followMember } from './followMember';
import { demandUpdate } from './QVForceUpdate';

/** Gives the core what it needs of the folders above it. */
export function fillUpward(): void {
  Object.assign(upward, {
    followMember,
    openLinkedRecord,
    // The link that installed the app is followed without a press.
    exportContentDeepLinking: (...link) => untilRoutable().then(() => exportContentDeepLinking(...link)),
    handleDeepLinkingRedirect,
    handleHashInfo,
    handleOpenSubscription,
    demandUpdate,
  } satisfies Partial<typeof upward>);
}
