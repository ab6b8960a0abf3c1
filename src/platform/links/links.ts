import { Linking } from 'react-native';

import { quietly } from '#/platform/quietly';

/** Links that lead into and out of the app. */
export const links = {
  /** False when nothing on the phone opens such a link. */
  canOpen: (url: string): Promise<boolean> => Linking.canOpenURL(url).catch(() => false),
  /** For links that the app has written itself. All others go through `openWebAddress`. */
  open: (url: string): Promise<void> => quietly(() => Linking.openURL(url)),
  /** The link that started the app. */
  initial: (): Promise<string | null> => Linking.getInitialURL().catch(() => null),
  /** Hears the links that are opened while the app runs. Returns the end of the subscription. */
  listen(listener: (url: string) => void): () => void {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
};
