import { AppLink, Settings } from 'react-native-fbsdk-next';

import { quietly } from '#/platform/quietly';

/** The social network's package needs the edition's id before anyone signs in with it. */
export const startFacebook = (appId: string): Promise<void> =>
  quietly(() => {
    Settings.setAppID(appId);
    Settings.initializeSDK();
  });

/** The link of the advertisement that led to this installation, if one did. */
export const facebookInstallLink = (): Promise<string | null> =>
  AppLink.fetchDeferredAppLink().catch(() => null);
