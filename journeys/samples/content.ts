import type { Samples } from './sample';

export const contentSamples = {
  QVArticleDetailsVC: { params: () => ({ contentType: 'article', contentId: 4001 }) },
  QVVideoPlayer: [
    { isWordless: true, params: () => ({ videoUrl: 'https://video.example.com/watch?v=sample' }) },
    { name: 'file', isWordless: true, params: ({ url }) => ({ videoUrl: `${url}/cdn/videos/sample.webm` }) },
  ],
} satisfies Samples;
