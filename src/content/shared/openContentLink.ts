import { followLink } from '#/core/links/followLink';

/** The `onLinkPress` of medical HTML: what the link names opens above the page, and another site in the browser. */
export const openContentLink = (_event: unknown, href: string): Promise<void> => followLink(href, true);
