import { deployment } from '#/core/settings/deployment';
import { pregnancyValue } from '#/core/settings/edition';
import { isRTL } from '#/platform/language';

/** What stands before the id in the address of an online video; where several do, the last one counts. */
const videoMarker = /^.*(?:youtu.be\/|v\/|\/u\/\w\/|embed\/|watch\?(?:[^#]*&)?v(?==)|watch\?)\??=?([^#&?]*)/s;

/** The id of an online video, or the app's own video when there is no address. */
export function youtubeParser(url: unknown): string {
  if (typeof url === 'string') return videoMarker.exec(url)?.[1] || url;
  const { pregnancyVideoId, videoIdArabic, videoIdEnglish } = deployment;
  return pregnancyValue(pregnancyVideoId, isRTL() ? videoIdArabic : videoIdEnglish);
}

/** The last part of an address's path. */
export function extractIdFromUrl(url: string): string {
  const last =
    url
      .split('/')
      .filter((part) => part.trim())
      .at(-1) ?? '';
  return last.split(/[?&]/)[0] ?? '';
}

/** The server sends some pictures and pages as paths of the web site. */
export function fullImageLink(path: string): string {
  return path.includes('.com') || path.includes('cdn') ? path : `https://${deployment.webSiteHost}/${path}`;
}

export const isWebAddress = (url: string): boolean => /^https?:\/\//i.test(url);

/** Read letter for letter, since parsers differ on the host of an address with a backslash or an "@" in it. */
export function isOwnSite(url: string): boolean {
  const host = /^https?:\/\/([^/?#]*)/i.exec(url)?.[1]?.toLowerCase();
  return host === deployment.webSiteHost || host === deployment.stagingWebSiteHost;
}

export const withoutQuery = (url: string): string => url.replace(/[?#].*/s, '');

/** The host of a web address. Other links have none. */
export function hostOf(url: string): string {
  try {
    const { protocol, hostname } = new URL(url);
    return /^https?:$/.test(protocol) ? hostname : '';
  } catch {
    return '';
  }
}

/** The values that a link of any scheme carries after its "?". */
export function queryOf(url: string): URLSearchParams {
  return new URLSearchParams(/\?([^#]*)/.exec(url)?.[1]);
}
