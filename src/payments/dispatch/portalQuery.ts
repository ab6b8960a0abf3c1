import { encodeText } from '#/core/service/queryText';
import { freshAccessToken } from '#/core/service/serviceClient';
import { device } from '#/platform/device';
import { languageCode } from '#/platform/language';

/** What the service's own payment pages want to know. They sign the member in by the token. */
export async function portalQuery(more: Record<string, string | number | undefined> = {}): Promise<string> {
  const pairs = {
    appName: 'patient',
    OS: device.os,
    deviceType: 'smartPhone',
    'accept-language': languageCode(),
    ...more,
    auth_key: await freshAccessToken(),
  };
  return Object.entries(pairs)
    .map(([name, value]) => `${encodeText(name)}=${encodeText(String(value ?? ''))}`)
    .join('&');
}
