import { vendorLink } from './vendorLink.web';

export async function fetchRemoteConfig(): Promise<Record<string, string>> {
  const values = await vendorLink.get('remote-configuration');
  if (!values) throw new Error('No remote configuration');
  return values;
}
