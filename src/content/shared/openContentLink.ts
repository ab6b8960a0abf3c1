import { pushScreen } from '#/core/navigation';
import { upward } from '#/core/upward';

/** The `onLinkPress` of medical HTML: what the link names opens above the page, and another site in the browser. */
export async function openContentLink(_event: unknown, href: string): Promise<void> {
  upward.handleDeepLinkingRedirect(await upward.exportContentDeepLinking(href, true), pushScreen);
}
