/*
 * Checks how addresses are sorted into online videos, files and pages, and which address each one
 * yields.
 */
import { videoSource } from './videoSource';

const embedded = (id: string) => ({
  kind: 'online',
  url: `https://video.example.com/embed/${id}?autoplay=1&playsinline=1`,
});

// Text that is no web address becomes an id, with its slashes and colon escaped so that it stays
// one path segment.
test.each([
  ['https://video.example.com/watch?v=abc123&t=5', embedded('abc123')],
  ['https://other.example.com/embed/abc123?rel=0', embedded('abc123')],
  ['javascript:alert(1)/../x', embedded('javascript%3Aalert(1)%2F..%2Fx')],
  [
    'https://cdn.example.com/tv/clip.MP4?size=2',
    { kind: 'file', url: 'https://cdn.example.com/tv/clip.MP4?size=2' },
  ],
  ['https://www.example.com/videos/7', { kind: 'page', url: 'https://www.example.com/videos/7' }],
])('%s', (address, source) => expect(videoSource(address)).toEqual(source));
