import { extractInstallURL, trackEvent } from '#/core/analytics';
import { queryOf } from '#/core/links/addresses';
import { deployment } from '#/core/settings/deployment';
import { isPregnancyApp } from '#/core/settings/edition';
import { keyValue } from '#/platform/storage/keyValue';
import { dynamicLinks } from '#/platform/vendors/dynamicLinks';

const WAIT = 5000;

/** Follows the link that led to the app. Only the first one of an installation counts. */
export async function takeInitialLink(): Promise<void> {
  const url = await dynamicLinks.initial(deployment.shortLinkHost);
  if (!url || (await keyValue.get('initialLink'))) return;
  setTimeout(() => {
    keyValue.set('initialLink', originOf(url));
    const referralCode = isPregnancyApp() && queryOf(url).get('referral_code');
    if (!referralCode) return extractInstallURL(url);
    trackEvent('Referral Code Detected', { referral_code: referralCode });
    keyValue.set('referral_code', referralCode);
  }, WAIT);
}

/** Later only the entry's presence is asked for, and the rest of a link can hold a code that signs a member in. */
export function originOf(url: string): string {
  return /^[^:]+:\/\/[^/?#]*/.exec(url)?.[0] ?? 'link';
}
