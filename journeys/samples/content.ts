import type { Samples } from './sample';

export const contentSamples = {
  QVContentHomeVC: [{}, { name: 'guest', as: 'guest' }],
  QVContentArticleVideo: [
    {},
    { name: 'news', params: () => ({ tabIndex: 1 }) },
    { name: 'videos', params: () => ({ tabIndex: 2 }) },
  ],
  QVArticleDetailsVC: [
    { params: () => ({ contentType: 'article', contentId: 4004 }) },
    { name: 'video', as: 'guest', params: () => ({ contentType: 'video', contentId: 4202 }) },
  ],
  QVMyInterest: { params: ({ member }) => ({ userId: member.member_id }) },
  QVBlogsView: { edition: 'main' },
  QVHealthCareLP: { edition: 'main', repeats: true },
  QVPregnancyLP: { edition: 'main', repeats: true },
  QVVPlayer: { isWordless: true, params: ({ url }) => ({ videoUrl: `${url}/cdn/videos/sample.webm` }) },
  QVVideoPlayer: [
    { isWordless: true, params: () => ({ videoUrl: 'https://video.example.com/watch?v=sample' }) },
  ],
} satisfies Samples;
