import { links } from '#/platform/links/links';
import { facebookInstallLink } from '#/platform/vendors/facebook';
import type { Operations } from './operations';

export const openingLinks = {
  getOpenedUrl(callback) {
    links.initial().then((url) => callback({ url: url ?? undefined }));
  },
  /** An iPhone's store passes nothing on: only the network whose advertisement was tapped knows the link. */
  getInitialLink(callback) {
    facebookInstallLink().then((link) => callback(link ?? ''));
  },
} satisfies Partial<Operations>;
