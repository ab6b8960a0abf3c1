import { isWebAddress, withoutQuery, youtubeParser } from '#/core/links/addresses';
import { deployment } from '#/core/settings/deployment';

const MEDIA_FILE = /\.(mp4|m4v|mov|webm|m3u8)$/i;

type VideoSource = { kind: 'online' | 'file' | 'page'; url: string };

/** What stands behind a video's address: a video of the online service, a media file, or some other web page. */
export function videoSource(videoUrl: string | undefined): VideoSource {
  if (videoUrl && isWebAddress(videoUrl)) {
    if (MEDIA_FILE.test(withoutQuery(videoUrl))) return { kind: 'file', url: videoUrl };
    if (youtubeParser(videoUrl) === videoUrl) return { kind: 'page', url: videoUrl };
  }
  const id = encodeURIComponent(youtubeParser(videoUrl));
  return { kind: 'online', url: `${deployment.videoEmbedAddress}${id}?autoplay=1&playsinline=1` };
}
