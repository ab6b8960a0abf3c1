import type { RouteScreens } from '#/core/routes';
import { QVArticleDetailsVC } from './articles/QVArticleDetailsVC';
import { QVContentArticleVideo } from './articles/QVContentArticleVideo';
import { QVBlogsView } from './blog/QVBlogsView';
import { QVMyInterests } from './interests/QVMyInterests';
import { QVHealthCareLP } from './landing/QVHealthCareLP';
import { QVPregnancyLP } from './landing/QVPregnancyLP';
import { QVContentHomeVC } from './tab/QVContentHomeVC';
import { QVVideoPlayer } from './video/QVVideoPlayer';
import { QVVPlayer } from './video/QVVPlayer';

export const contentRoutes = {
  QVArticleDetailsVC: () => QVArticleDetailsVC,
  QVContentHomeVC: () => QVContentHomeVC,
  QVContentArticleVideo: () => QVContentArticleVideo,
  QVBlogsView: () => QVBlogsView,
  QVHealthCareLP: () => QVHealthCareLP,
  QVPregnancyLP: () => QVPregnancyLP,
  QVVPlayer: () => QVVPlayer,
  QVMyInterest: () => QVMyInterests,
  QVVideoPlayer: () => QVVideoPlayer,
} satisfies RouteScreens;
