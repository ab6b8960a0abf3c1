import { encodeText } from '#/core/service/queryText';
import { freshAccessToken } from '#/core/service/serviceClient';
import { deployment } from '#/core/settings/deployment';
import { device } from '#/platform/device';
import { languageCode } from '#/platform/language';
import { isLocalPage } from '#/platform/network/http';

/** What a payment page wants to know. The service's own sign the member in by the token, which no other may see. */
export async function portalQuery(
  page: string,
  more: Record<string, string | number | undefined> = {},
): Promise<string> {
  const pairs = {
    appName: 'patient',
    OS: device.os,
    deviceType: 'smartPhone',
    'accept-language': languageCode(),
    ...more,
    ...((isOwnPage(page) || isLocalPage(page)) && { auth_key: await freshAccessToken() }),
  };
  return Object.entries(pairs)
    .map(([name, value]) => `${encodeText(name)}=${encodeText(String(value ?? ''))}`)
    .join('&');
}

/** Read letter for letter, since parsers differ on the host of an address with a backslash or an "@" in it. */
function isOwnPage(page: string): boolean {
  const host = /^https:\/\/([\w.-]+)(:\d+)?([/?#]|$)/i.exec(page)?.[1]?.toLowerCase();
  return deployment.paymentPageDomains.some((domain) => host === domain || host?.endsWith(`.${domain}`));
}
