import { serviceUrl } from '#/platform/network/http.web';
import { vendorLink } from '#/platform/vendors/vendorLink.web';

const OPENED_BY_BROWSER = ['https:', 'http:', 'mailto:', 'tel:', 'sms:'];

function canOpen(url: string): boolean {
  return URL.canParse(url) && OPENED_BY_BROWSER.includes(new URL(url).protocol);
}

/** The local service plays the phone's messages. */
function messagesPage(url: string): string {
  const [to = '', body = ''] = url.slice('sms:'.length).split('?body=').map(decodeURIComponent);
  return serviceUrl(`https://phone/messages?${new URLSearchParams({ to, body })}`);
}

export const links = {
  canOpen: async (url: string): Promise<boolean> => canOpen(url),
  async open(url: string): Promise<void> {
    if (canOpen(url)) window.open(url.startsWith('sms:') ? messagesPage(url) : url, '_blank', 'noopener');
  },
  initial: async (): Promise<string | null> => (await vendorLink.get('opened-link'))?.url ?? null,
  listen: (listener: (url: string) => void): (() => void) =>
    vendorLink.on('link', ({ url }) => listener(url)),
};
