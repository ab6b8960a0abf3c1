import type { Samples } from './sample';

export const contentSamples = {
  QVVideoPlayer: [
    { isWordless: true, params: () => ({ videoUrl: 'https://video.example.com/watch?v=sample' }) },
    { name: 'file', isWordless: true, params: ({ url }) => ({ videoUrl: `${url}/cdn/videos/sample.webm` }) },
  ],
} satisfies Samples;
