import { openWebAddress } from '#/core/links/openWebAddress';

/** A colon before digits begins a port, not the rest of a link. */
const SCHEME = /^[a-z][a-z0-9+.-]*:(?!\d+(?:[/?#]|$))/i;

/** Opens an address that somebody typed into the directory, perhaps without "https://". Only web pages open. */
export function openLink(typed: string): Promise<boolean> {
  const address = typed.trim();
  return openWebAddress(SCHEME.test(address) ? address : `https://${address}`);
}
