import { countryCode } from '#/core/countries/countries';
import { getStoreToken, getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { deviceUniqueId, isPregnancyBuild } from '#/core/settings/edition';
import { device } from '#/platform/device';
import { languageCode } from '#/platform/language';
import type { RequestDescriptor, Steering } from './serviceClient';

async function getBearerToken(
  { data, server, token: another }: RequestDescriptor,
  token: string | undefined,
): Promise<string | undefined> {
  if (another) return another;
  try {
    if ((data as Steering)?.forceAnonymous === true) return undefined;
    if (server === 'magento') return await getStoreToken();
    const { oneTimeToken } = Constants;
    Constants.oneTimeToken = undefined;
    return oneTimeToken || token || (await getToken());
  } catch {
    return undefined;
  }
}

/** These headers name the edition of the build, also where the other one is forced. */
export async function getHeaders(
  descriptor: RequestDescriptor,
  token: string | undefined,
): Promise<Record<string, string>> {
  const bearer = await getBearerToken(descriptor, token);
  const country = (descriptor.data as Steering)?.FC ? undefined : await countryCode();
  const pregnancy = isPregnancyBuild();
  return {
    ...(bearer ? { Authorization: `Bearer ${bearer}` } : {}),
    ...(country ? { 'country-code': country } : {}),
    udid: deviceUniqueId(),
    os: device.os,
    'device-type': device.isTablet ? 'tablet' : 'smartPhone',
    'version-code': device.version,
    'app-name': pregnancy ? 'pregnancy' : 'patient',
    'Content-Type': descriptor.file ? 'multipart/form-data' : 'application/json',
    'accept-language': languageCode(),
    'build-number': device.buildNumber,
    'User-Agent': `${pregnancy ? 'pregnancy_' : ''}patient_${device.os}_${device.buildNumber}`,
    'app-type': pregnancy ? 'pregnancy' : 'userApp',
  };
}
