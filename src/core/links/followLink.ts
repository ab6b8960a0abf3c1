import { pushScreen, rememberScreen } from '#/core/navigation';
import { upward } from '#/core/upward';

let lastPress: object;

/**
 * Opens what a pressed link or banner names, above the page that holds it. Only the servers know what it names, and on a
 * slow line that takes a while: it opens once, and no longer when the reader has left. With `isOfText`, pages of our
 * site stay in the app.
 */
export async function followLink(address: string, isOfText = false): Promise<void> {
  const press = {};
  lastPress = press;
  const isHere = rememberScreen();
  const isAwaited = () => press === lastPress && isHere();
  const link = await upward.exportContentDeepLinking(address, isOfText);
  if (isAwaited()) upward.handleDeepLinkingRedirect(link, pushScreen, !isOfText, isAwaited);
}
