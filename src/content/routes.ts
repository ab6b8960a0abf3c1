import type { RouteScreens } from '#/core/routes';
import { QVArticleDetailsVC } from './articles/QVArticleDetailsVC';
import { QVVideoPlayer } from './video/QVVideoPlayer';

export const contentRoutes = {
  QVArticleDetailsVC: () => QVArticleDetailsVC,
  QVVideoPlayer: () => QVVideoPlayer,
} satisfies RouteScreens;
