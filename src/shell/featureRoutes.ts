import { accountRoutes } from '#/account/routes';
import type { RouteScreens } from '#/core/routes';
import { phrRoutes } from '#/phr/routes';
import { uiRoutes } from '#/ui/routes';

/** The screens of every feature, each of which lists its own. */
export const featureRoutes: RouteScreens = { ...uiRoutes, ...accountRoutes, ...phrRoutes };
