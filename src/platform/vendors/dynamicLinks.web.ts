import { vendorLink } from './vendorLink.web';

export const dynamicLinks = {
  initial: async (_shortLinkHost: string): Promise<string | null> =>
    (await vendorLink.get('opened-dynamic-link'))?.url ?? null,
  resolve: async (url: string): Promise<string | null> =>
    (await vendorLink.get('short-link', { url }))?.url ?? null,
};
