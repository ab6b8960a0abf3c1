import { isOwnSite, isWebAddress } from '#/core/links/addresses';
import { Constants, deployment } from '#/core/settings/constants';
import { device } from '#/platform/device';

/** What the web view does instead of showing an address. */
export type WebRule =
  /** The page stays where it is, and the phone opens the address. */
  | 'openOutside'
  | 'openOutsideAndClose'
  | 'close'
  /** After the page has told the server that the payment is done. */
  | 'closeSoon'
  | 'call'
  | 'subscribe';

/** The web site's pages without the site's own header and footer. */
export function checkBodyOnly(url: string): string {
  if (url.includes('bodyOnly')) return url;
  return `${url}${url.includes('?') ? '&&' : '?'}bodyOnly=true`;
}

/** Short links and magic links are the app's own affair. */
export function isMagicLink(url: string): boolean {
  return url.includes(deployment.shortLinkHost) || url.includes('.com/r/');
}

/** The site's sign-in and the pages of its assistant only work in a browser, as long as there is one. */
export function needsBrowser(url: string): boolean {
  return !Constants.disableInfiteLoppWithBrwoser && /member\/login|zuvo/.test(url);
}

/** The clinic's page for booking, whose address signs somebody in: a link could name another account. */
export const isBookingPage = (url: string): boolean =>
  /appointment-force-login/i.test(
    url.replace(/%([\da-f]{2})/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16))),
  );

/** What a foreign page looks like is its own affair: the phone's browser shows whose it is. */
export const isForeign = (url: string): boolean => isWebAddress(url) && !isOwnSite(url);

/** The first rule that fits the way from the shown address to the next one. */
export function webRule(next: string, shown: string, isSupportedCountry: boolean): WebRule | undefined {
  const isBooking = isBookingPage(shown);
  if (next.includes('drive')) return 'openOutside';
  if (next.includes(`${deployment.whatsAppHost}/send`)) return 'openOutsideAndClose';
  if (device.os === 'ios' && isBooking && next.includes('payment/index')) return 'openOutsideAndClose';
  if (isBooking && next.includes('payment/payment-com')) return 'closeSoon';
  if (next.includes(deployment.shortLinkHost) || next.includes('/r/')) return 'close';
  if (next.includes(deployment.pregnancyPagePath)) return 'close';
  if (shown.includes('forget-password') && isSiteEntry(next)) return 'close';
  if (next.startsWith('tel:')) return 'call';
  if (next.includes('consultation/') && isSupportedCountry) return 'subscribe';
  return undefined;
}

function isSiteEntry(url: string): boolean {
  return [deployment.webSiteHost, deployment.stagingWebSiteHost].some(
    (host) => url === `https://${host}/` || url === `https://${host}/member/login`,
  );
}
