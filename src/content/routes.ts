import type { RouteScreens } from '#/core/routes';
import { QVVideoPlayer } from './video/QVVideoPlayer';

export const contentRoutes = { QVVideoPlayer: () => QVVideoPlayer } satisfies RouteScreens;
