import { quietly } from './quietly';

/** The social network's package needs the edition's id before anyone signs in with it. */
export const startFacebook = (appId: string): Promise<void> =>
  quietly(async () => {
    const { Settings } = await import('react-native-fbsdk-next');
    Settings.setAppID(appId);
    Settings.initializeSDK();
  });
