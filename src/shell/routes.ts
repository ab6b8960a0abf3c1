import { accountRoutes } from '#/account/routes';
import type { RouteScreens } from '#/core/routes';
import { phrRoutes } from '#/phr/routes';
import { uiRoutes } from '#/ui/routes';

const shellRoutes: RouteScreens = {
  HomePage: () => require('./QVBottomBar').QVBottomBar,
  QVNotificationCenter: () => require('./QVNotificationCenter').QVNotificationCenter,
  // The menu until its feature exists.
  QVProfileVC: () => require('./QVMenu').QVMenu,
};

/** The screens that can be opened. Each feature lists its own. */
export const routes: RouteScreens = { ...shellRoutes, ...uiRoutes, ...accountRoutes, ...phrRoutes };
