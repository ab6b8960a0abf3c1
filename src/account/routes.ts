import type { RouteScreens } from '#/core/routes';

export const accountRoutes: RouteScreens = {};
