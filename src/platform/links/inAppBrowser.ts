import * as WebBrowser from 'expo-web-browser';
import { Platform } from 'react-native';

import { quietly } from '#/platform/quietly';

/** The phone's browser, opened over the app. It shares the sign-ins of the user's own browser. */
export const inAppBrowser = {
  /** Rejects when the phone can't tell. */
  async isAvailable(): Promise<boolean> {
    if (Platform.OS === 'ios') return true;
    return (await WebBrowser.getCustomTabsSupportingBrowsersAsync()).browserPackages.length > 0;
  },
  open: (url: string): Promise<void> => quietly(() => WebBrowser.openBrowserAsync(url)),
  /** On an iPhone it lies over everything that the app opens. */
  close: (): Promise<void> => quietly(() => WebBrowser.dismissBrowser()),
};
