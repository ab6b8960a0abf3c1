import { links } from '#/platform/links/links';
import { isWebAddress } from './addresses';

/**
 * Hands a web address to the phone's browser. Any other link opens nothing and answers false: it could dial a
 * number or drive another app. Every address that the app has not written itself leaves through here.
 */
export async function openWebAddress(url: string): Promise<boolean> {
  if (!isWebAddress(url)) return false;
  await links.open(url);
  return true;
}
