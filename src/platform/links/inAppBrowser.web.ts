import { links } from './links.web';

export const inAppBrowser = {
  isAvailable: async (): Promise<boolean> => true,
  open: (url: string): Promise<void> => links.open(url),
  close: async (): Promise<void> => {},
};
