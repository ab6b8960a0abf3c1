import { device } from './device';

/**
 * A store page whose install hands these values to the new app, which reads them as its first link. Only
 * Android's store does so; elsewhere the page opens without them.
 */
export function storeLink(page: string, values: Record<string, string>): string {
  if (device.os !== 'android') return page;
  return `${page}&referrer=${encodeURIComponent(String(new URLSearchParams(values)))}`;
}
