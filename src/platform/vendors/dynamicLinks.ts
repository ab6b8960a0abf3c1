import { getInstallReferrerAsync } from 'expo-application';

import { device } from '#/platform/device';
import { links } from '#/platform/links/links';
import { httpFetch } from '#/platform/network/http';

/** Short links, and links that outlast the way through the store. */
export const dynamicLinks = {
  /** The link that the app was opened or, on Android, installed by. */
  async initial(shortLinkHost: string): Promise<string | null> {
    const opened = await links.initial();
    if (opened?.includes(shortLinkHost)) return dynamicLinks.resolve(opened).catch(() => null);
    return device.os === 'android' ? installLink() : null;
  },

  /** The address behind a short link, null when there is none. Rejects when nobody answers. */
  async resolve(url: string): Promise<string | null> {
    const answer = await httpFetch(url, { method: 'HEAD' });
    return answer.url === url ? null : answer.url;
  },
};

/** What the link to the store page carried in its `referrer`. */
async function installLink(): Promise<string | null> {
  const referrer = await getInstallReferrerAsync().catch(() => '');
  const values = new URLSearchParams(referrer);
  return values.has('campaign') || values.has('referral_code') ? `install://store?${referrer}` : null;
}
