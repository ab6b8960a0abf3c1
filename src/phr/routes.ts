import type { RouteScreens } from '#/core/routes';

export const phrRoutes: RouteScreens = {};
